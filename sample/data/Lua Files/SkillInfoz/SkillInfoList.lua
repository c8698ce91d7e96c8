-- Name in the data files, name for the player, highest level, cost by level, whether the player chooses the level.
SkillInfoList = {
	[SkillId.BASICS] = {"BASICS", "Basics", 9, {}, false},
	[SkillId.SWORD_TRAINING] = {"SWORD_TRAINING", "Sword Training", 10, {}, false},
	[SkillId.STRONG_BLOW] = {"STRONG_BLOW", "Strong Blow", 10, {8, 8, 8, 8, 8, 15, 15, 15, 15, 15}, true},
	[SkillId.FIRST_AID] = {"FIRST_AID", "First Aid", 1, {3}, false},
}
