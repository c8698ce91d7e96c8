function GetNpcLocationRadius(class) return ValueOr(NpcRadius, class, 0) end
