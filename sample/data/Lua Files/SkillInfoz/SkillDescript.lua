SkillDescriptions = {
	[SkillId.BASICS] = {"What everybody learns first: to trade,", "to sit, to chat and to join a party."},
	[SkillId.SWORD_TRAINING] = {"More strength with one-handed swords."},
	[SkillId.STRONG_BLOW] = {"One blow with all of one's strength."},
	[SkillId.SPARK] = {"Lightning strikes one enemy,", "once for each level."},
	[SkillId.GOOD_WISHES] = {"Makes a friend stronger and wiser for a while."},
	[SkillId.FALLING_STARS] = {"Lets stars fall on a piece of ground", "and on every monster there."},
	[SkillId.CHEER] = {"A homunculus cheers its owner up,", "who feels better at once."},
	[SkillId.AIMED_SHOT] = {"A mercenary takes his time,", "and hits all the harder."},
	[SkillId.LARGER_HALL] = {"A guild with a larger hall has room", "for four more members at each level."},
	[SkillId.MENDING] = {"Closes small wounds."},
}
