// The windows of the mail and of the auction house.
#pragma once

void RegisterPostWindows();
