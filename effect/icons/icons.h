// Effects of the icons' family that have a file of their own.
#pragma once

class CVexEffect;

void ProcessStatusIcons(CVexEffect& fx);
