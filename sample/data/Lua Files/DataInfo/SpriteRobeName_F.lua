function ReqRobSprName(robe) return RobeNames[robe] end
