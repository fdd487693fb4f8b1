/** Named by the hooks of the games, whose data the server reads. Nothing here draws. */
type CanvasRenderingContext2D = never;
