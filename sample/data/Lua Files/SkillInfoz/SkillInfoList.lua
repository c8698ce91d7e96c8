-- Name in the data files, name that players see, highest level, SP cost of each level, whether the player can choose
-- the level.
SkillInfoList = {
	[SkillId.BASICS] = {"BASICS", "Basics", 9, {}, false},
	[SkillId.SWORD_TRAINING] = {"SWORD_TRAINING", "Sword Training", 10, {}, false},
	[SkillId.STRONG_BLOW] = {"STRONG_BLOW", "Strong Blow", 10, {6, 6, 7, 7, 8, 8, 9, 9, 10, 10}, true},
	[SkillId.SPARK] = {"SPARK", "Spark", 5, {3, 3, 4, 4, 5}, true},
	[SkillId.GOOD_WISHES] = {"GOOD_WISHES", "Blessing", 5, {2, 2, 3, 3, 4}, true},
	[SkillId.FALLING_STARS] = {"FALLING_STARS", "Starfall", 3, {5, 5, 6}, true},
	[SkillId.CHEER] = {"CHEER", "Cheer", 5, {4, 5, 6, 7, 8}, true},
	[SkillId.AIMED_SHOT] = {"AIMED_SHOT", "Aimed Shot", 3, {5, 6, 7}, true},
	[SkillId.LARGER_HALL] = {"LARGER_HALL", "Larger Hall", 5, {}, false},
	[SkillId.MENDING] = {"MENDING", "Mending", 1, {4}, false},
}
