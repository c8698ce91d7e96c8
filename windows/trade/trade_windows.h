// The windows of shops, storage, cart and trade.
#pragma once

void RegisterTradeWindows();
