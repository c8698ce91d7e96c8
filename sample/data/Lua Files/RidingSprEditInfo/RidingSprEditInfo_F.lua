-- How far riders sit from where they would stand, and how far in front. None of the sample's characters rides.
function GetBodySprEditInfo(_, _, _) return 0, 0 end
function GetHeadSprEditInfo(_, _, _) return 0, 0 end
function GetBodyOow(_, _, _) return 0 end
function GetHeadOow(_, _, _) return 0 end
