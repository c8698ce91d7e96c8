-- The skills of each job: skill, index of its cell in a grid of 7 columns, and the skills that have to be learned
-- first, with their levels.
SkillTree = {
	[0] = {
		{SkillId.BASICS, 0},
		{SkillId.MENDING, 1},
		{SkillId.SPARK, 3},
		{SkillId.FALLING_STARS, 10, {{SkillId.SPARK, 1}}},
		{SkillId.GOOD_WISHES, 4},
	},
	[1] = {
		{SkillId.SWORD_TRAINING, 2},
		{SkillId.STRONG_BLOW, 9, {{SkillId.SWORD_TRAINING, 1}}},
	},
}
