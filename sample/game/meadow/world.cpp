// The world file of the meadow: its props, the song of the birds, and the smoke of the chimney.
#include <algorithm>
#include <iterator>
#include <string>
#include <string_view>

#include "sample/game/game_files.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/props.h"
#include "sample/game/meadow/sunlight.h"
#include "sample/game/picture_sprite.h"
#include "sample/game/tones.h"
#include "sample/writers/map_writer.h"

namespace meadow {

namespace {

// Returns the height of the prop's base, counted upwards. The bridge and the house have fixed
// heights; everything else follows the ground and is sunk a little, which helps to hide gaps on
// slopes.
float GetBaseHeight(const Prop& prop) {
    // As a string_view the name is compared by its letters; comparing the bare pointers would
    // compare addresses.
    const std::string_view model = prop.model;
    if (model == "bridge") return kBridgeFoot;
    if (model == "house") return kTerraceHeight;
    constexpr float kSunk = 0.8f;
    return HeightAt(prop.at) - (model == "fence" ? kFenceSunk : kSunk);
}

RswModel PlaceProp(const Prop& prop) {
    RswModel model;
    model.name = model.nodeName = prop.model;
    model.modelFile = "meadow\\" + model.name + ".rsm";
    // The y axis of the world file points down, so heights are negated; the map's second
    // coordinate becomes z.
    model.position = {prop.at.x, -GetBaseHeight(prop), prop.at.y};
    model.rotation = {0, prop.turn, 0};
    model.scale = {prop.size, prop.size, prop.size};
    model.motion = kModelRepeats;
    return model;
}

// MakeWorld names the sound without its folder and AddBirds stores it below `wav`, so both must
// use this one name.
constexpr char kBirds[] = "meadow_birds.wav";

WorldFile MakeWorld() {
    WorldFile world;
    world.groundFile = "meadow.gnd";
    world.attrFile = "meadow.gat";
    world.water.level = -kWaterHeight;
    world.water.waveHeight = 0.25f;
    world.lightLongitude = kSunLongitude;
    world.lightLatitude = kSunLatitude;
    world.diffuse = {0.80f, 0.76f, 0.66f};
    world.ambient = {0.46f, 0.48f, 0.52f};
    std::ranges::transform(GetProps(), std::back_inserter(world.models), PlaceProp);

    world.sounds.push_back({.name = "birds",
                            .waveFile = kBirds,
                            .position = {kSingingTree.x, -30, kSingingTree.y},
                            .volume = 0.6f,
                            .width = 20,
                            .height = 20,
                            .range = 120,
                            .cycle = 11});

    constexpr int kChimneySmoke = 44;
    constexpr float kSmokeRise = 8;  // The smoke begins this far above the effect's position.
    // Because y points down, adding kSmokeRise puts the effect 8 below the chimney's mouth: 35
    // above the terrace for a chimney of 43. The smoke then begins right at the mouth.
    const float mouth = kTerraceHeight + kChimneyHeight;
    world.effects.push_back({.name = "smoke",
                             .position = {kChimney.x, kSmokeRise - mouth, kChimney.y},
                             .type = kChimneySmoke,
                             .emitInterval = 1});
    return world;
}

void AddBirds(GameFiles& files) {
    struct Chirp {
        float start, length, from, to;
    };
    constexpr Chirp kSong[] = {
        {0, 0.09f, 3100, 3900},     {0.13f, 0.09f, 3200, 4000}, {0.26f, 0.16f, 4200, 2900},
        {0.62f, 0.07f, 3600, 3700}, {0.71f, 0.07f, 3600, 3700}, {0.80f, 0.07f, 3600, 3700},
        {0.90f, 0.2f, 3900, 3000},  {1.45f, 0.1f, 2500, 3300},  {1.58f, 0.18f, 3500, 2700},
    };
    // The last chirp ends at 1.58 + 0.18 = 1.76 seconds, so two seconds hold the whole song.
    Tones song(2);
    for (const Chirp& chirp : kSong) song.Add({chirp.start, chirp.length, chirp.from, chirp.to, 0.3f, 0.2f});
    files.Add("wav\\" + std::string(kBirds), song.ToWaveFile());
}

void AddSmoke(GameFiles& files) {
    Painter puff(48, 48);
    // Each ellipse is faint and 2.2 smaller all round than the one before, so the overlaps thicken
    // towards the middle. The last radii are 3.4 and 2.4; more than ten rounds would make them
    // negative.
    for (int i = 0; i < 9; ++i) {
        const float inwards = 2.2f * static_cast<float>(i);
        puff.Fill(Ellipse(24 - inwards * 0.15f, 24 - inwards * 0.2f, 21 - inwards, 20 - inwards), 0x16f4f4f8);
    }
    PictureSprite sprite;
    sprite.BeginAction(4);
    sprite.AddFrame(puff, {24, 24});
    sprite.AddTo(files, "이팩트\\굴뚝연기");
}

}  // namespace

void AddWorld(GameFiles& files) {
    files.Add("meadow.rsw", WriteWorld(MakeWorld()));
    AddBirds(files);
    AddSmoke(files);
}

}  // namespace meadow
