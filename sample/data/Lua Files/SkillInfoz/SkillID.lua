SkillId = {
	BASICS = 1,
	SWORD_TRAINING = 12,
	STRONG_BLOW = 15,
	SPARK = 20,
	MENDING = 21,
	GOOD_WISHES = 34,
	FALLING_STARS = 83,
	CHEER = 8001, -- of a homunculus
	AIMED_SHOT = 8201, -- of a mercenary
	LARGER_HALL = 10000,
}
