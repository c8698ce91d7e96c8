// The windows for shops and for trades with other players.
#pragma once

void RegisterTradeWindows();
