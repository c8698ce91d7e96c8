// The second map of the sample game: a room inside the house, without a sky.
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/room/plan.h"
#include "sample/writers/map_writer.h"

namespace {

WorldFile MakeWorld() {
    WorldFile world;
    world.groundFile = "room.gnd";
    world.attrFile = "room.gat";
    world.water.level = 100;  // Far below the floor, so that players never see any water.
    world.lightLongitude = 30;
    world.lightLatitude = 50;
    world.diffuse = {0.34f, 0.31f, 0.27f};
    world.ambient = {0.66f, 0.62f, 0.60f};
    for (const room::Prop& prop : room::GetProps()) {
        RswModel& model = world.models.emplace_back();
        model.name = model.nodeName = prop.model;
        model.modelFile = "room\\" + model.name + ".rsm";
        model.position = {prop.at.x, 0, prop.at.y};
        model.rotation = {0, prop.turn, 0};
        model.scale = {1, 1, 1};
    }
    return world;
}

}  // namespace

void AddRoom(GameFiles& files) {
    files.Add("room.rsw", WriteWorld(MakeWorld()));
    room::AddFloor(files);
    room::AddFurniture(files);
    room::AddPictures(files);
}
