-- The tooltips of status icons. Each line consists of text, red, green and blue. "%s" stands for the time left.
StateIconTexts = {
	[StatusId.BLESSED] = {{"Blessed", 155, 202, 155}, {"%s", 255, 176, 98}, {"Stronger and wiser", 255, 255, 255}},
	[StatusId.SWIFT] = {{"Swift", 155, 202, 155}, {"%s", 255, 176, 98}, {"Faster on foot", 255, 255, 255}},
	[StatusId.POISONED] = {{"Poisoned", 214, 140, 240}, {"%s", 255, 176, 98}, {"Loses strength", 255, 255, 255}},
	[StatusId.OVERWEIGHT] = {{"Too much to carry", 255, 255, 255}, {"No natural recovery", 255, 255, 255}},
}
