-- Cells that large creatures take up around their own.
NpcRadius = {}
