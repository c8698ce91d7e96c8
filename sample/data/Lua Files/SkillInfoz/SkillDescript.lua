SkillDescriptions = {
	[SkillId.BASICS] = {"What everybody learns first: to trade, to sit,", "to chat and to join a party."},
	[SkillId.SWORD_TRAINING] = {"More strength with one-handed swords."},
	[SkillId.STRONG_BLOW] = {"One blow with all of one's strength."},
	[SkillId.MENDING] = {"Closes small wounds."},
}
