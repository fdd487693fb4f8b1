/** The server imports the games' types, which mention the canvas context. It has no DOM and never draws. */
type CanvasRenderingContext2D = never;
