-- How many cells large creatures cover on each side of their own cell. The sample has no large creatures.
NpcRadius = {}
