/*
 * Checks that names are kept apart by actor id and by character id, that a lookup asks the server
 * for an unknown actor's name without repeating itself, and which balloon positions are read back
 * after saving. The first test uses a cache alone. The second drives a whole game screen, where
 * lookups, elapsed time and received packets together decide whether another request goes out.
 */
#include <gtest/gtest.h>

#include "gamemode/names/name_balloon.h"
#include "gamemode/names/name_cache.h"
#include "platform/settings.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/support/test_clock.h"

TEST(Names, AreCachedByActorAndByCharacter) {
    TestClock clock(10000);
    NameCache names;
    EXPECT_EQ(names.GetActorFullName(7)[0], "");
    names.SetActorFullName(7, {"Ann", "Party", "Guild", "Master"});
    // Replaces just the first of the four lines, so the party, guild and title set before must
    // survive.
    names.SetActorName(7, "Bea");
    names.SetActorName(8, "Cid");
    EXPECT_EQ(names.GetActorFullName(7), (ActorNameLines{"Bea", "Party", "Guild", "Master"}));
    EXPECT_EQ(names.FindActorIdByName("Cid"), 8);
    EXPECT_EQ(names.FindActorIdByName("Dan"), 0);

    EXPECT_EQ(names.GetCachedName(7), "") << "characters and actors have separate ids";
    names.SetCharName(7, "Eve");
    EXPECT_EQ(names.GetCachedName(7), "Eve");

    // Marking sets a state and doesn't count: after two marks, one unmark is enough.
    names.MarkName(7, true);
    names.MarkName(7, true);
    names.MarkName(7, false);
    EXPECT_FALSE(names.IsMarkedNameId(7));
}

TEST(Names, AreRequestedUntilTheyArrive) {
    GameScreen game;
    NameCache& names = game.Mode().m_names;
    // Takes the request out of the sent packets too, so a later call can't mistake it for its own.
    const auto asks = [&] {
        names.GetActorFullName(7);
        return !game.TakeSentPacket(kAskActorName).empty();
    };
    EXPECT_TRUE(asks());
    EXPECT_FALSE(asks()) << "the request isn't repeated while it is pending";
    game.AdvanceTime(2600);
    EXPECT_TRUE(asks());
    names.SetActorName(7, "");
    EXPECT_FALSE(asks()) << "the server has answered that the actor has no name";
    names.SetActorName(7, "Ann");
    // The same wait brought a new request above. Now a name is known, so none may follow.
    game.AdvanceTime(2600);
    EXPECT_FALSE(asks());
    game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(4).U16(5));
    EXPECT_TRUE(asks()) << "after a map change, the party and the guild may have changed";
    names.SetActorName(7, "Ann");
    game.Receive(PacketWriter(kTellVanish).U32(7).U8(kHasLeftSight));
    EXPECT_TRUE(asks()) << "while an actor was out of sight, the party and the guild may have changed";

    // A dead monster has a new id, which the server doesn't know. So the client must not request the
    // monster's name.
    const TestActor* hare = game.AddActor(9, 1063, {12, 10});
    game.Receive(PacketWriter(kTellVanish).U32(9).U8(kHasDied));
    ShowHoverName(game.Mode(), hare->m_gid);
    EXPECT_EQ(game.TakeSentPacket(kAskActorName), "");
}

TEST(Names, SavedPositionIsAboveOrBelow) {
    // Left is read back as below, while above stays above.
    for (const auto& [saved, read] : {std::pair{kNameAbove, kNameAbove}, {kNameLeft, kNameBelow}}) {
        SaveNameBalloonPos(saved);
        EXPECT_EQ(ReadNameBalloonPos(), read);
    }
}
