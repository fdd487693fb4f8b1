// Connected groups of a graph, for the puzzles in which everything must end up joined.

export type Link = readonly [a: number, b: number];

/** Returns the lowest node of each node's group. Nodes are numbered from 0 to `count` - 1. */
export function groupRoots(count: number, links: readonly Link[]): number[] {
  const parent: number[] = [];
  for (let node = 0; node < count; node++) parent.push(node);
  const find = (node: number): number => (parent[node] === node ? node : (parent[node] = find(parent[node])));
  for (const [a, b] of links) {
    const [rootA, rootB] = [find(a), find(b)];
    parent[Math.max(rootA, rootB)] = Math.min(rootA, rootB);
  }
  return parent.map(find);
}

/** Returns the ascending nodes of every group, by the group's root, in ascending order of the roots. */
export function groupMembers(roots: readonly number[]): Map<number, number[]> {
  const groups = new Map<number, number[]>();
  roots.forEach((root, node) => {
    if (root === node) groups.set(root, []);
    groups.get(root)?.push(node);
  });
  return groups;
}
