// The windows of shops and trade.
#pragma once

void RegisterTradeWindows();
