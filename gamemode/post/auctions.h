// Repeats searches in the auction house. The window and the packets both need this.
#pragma once

// Requests a page of the last search.
void RepeatAuctionSearch(int page);
