-- Name in the data files, name for the player, highest level, cost by level, whether the player chooses the level.
SkillInfoList = {
	[SkillId.BASICS] = {"BASICS", "Basics", 9, {}, false},
	[SkillId.SWORD_TRAINING] = {"SWORD_TRAINING", "Sword Training", 10, {}, false},
	[SkillId.STRONG_BLOW] = {"STRONG_BLOW", "Strong Blow", 10, {6, 6, 7, 7, 8, 8, 9, 9, 10, 10}, true},
	[SkillId.MENDING] = {"MENDING", "Mending", 1, {4}, false},
}
