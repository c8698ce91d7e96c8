// The windows of the mail, of the auction house, and of the search through players' shops.
#pragma once

void RegisterPostWindows();
