-- The shift and the depth of the bodies and heads of riding characters. The sample's characters can't ride.
function GetBodySprEditInfo(_, _, _) return 0, 0 end
function GetHeadSprEditInfo(_, _, _) return 0, 0 end
function GetBodyOow(_, _, _) return 0 end
function GetHeadOow(_, _, _) return 0 end
