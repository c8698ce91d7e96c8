// Repeats searches in the auction house. The auction window and the packet handlers use this.
#pragma once

// Requests a page of the last search.
void RepeatAuctionSearch(int page);
