// The windows in which players talk and find together.
#pragma once

void RegisterSocialWindows();
