#pragma once

void RegisterWorkshopWindows();  // identifying, cards, refining, repairing, making
