// The main map of the sample game: a meadow with a house, a mill, a pond and a brook, among hills.
#include "sample/game/meadow/ground.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/parts.h"

void AddMeadow(GameFiles& files) {
    const meadow::GroundPaint paint;
    const meadow::Sunlight sunlight;
    meadow::Ground(paint, sunlight).AddTo(files);
    meadow::AddMinimap(files, paint, sunlight);
    meadow::AddAltitude(files);
    meadow::AddWorld(files);
    meadow::AddPropModels(files);
    meadow::AddPropTextures(files);
    meadow::AddWater(files);
}
