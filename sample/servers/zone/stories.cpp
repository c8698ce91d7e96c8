// The innkeeper keeps things, tells a story that the player has a say in, lends her book, and knows of work.
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Leads the talk with the innkeeper, from her menu to a story told in steps. The player's
// story.part says which reply is due: it goes from kOpening to kWay, kHares and kName, then back
// to kNone. The handlers for the next button, the number and the text ignore a packet that comes
// at another part, so clients can't skip or repeat steps. Answers to the menu and to the question
// in the story arrive by the same way, and AnswerInnkeeper tells them apart by that part.
void ShowPortrait(const Being& player, bool isShown) {
    constexpr std::size_t kNameSize = 64;
    Zone::Tell(player, PacketWriter(kTellPictureV2)
                           .FixedText("innkeeper", kNameSize)
                           .U8(isShown ? kPictureOnRight : kPictureGone));
}

void Ask(const Being& player, PacketId packetId) {
    Zone::Tell(player, PacketWriter(packetId).U32(kInnkeeper));
}

void BeginStory(Being& player) {
    player.story = {Story::kOpening};
    Say(player, kInnkeeper, "^8A4A2AThe night of the hares^000000");
    Say(player, kInnkeeper, "It was the last night of autumn, and somebody knocked at this very door.");
    Ask(player, kTellNextButton);
}

void GoOn(Zone&, Being& player, ByteReader&) {
    if (player.story.part != Story::kOpening) return;
    player.story.part = Story::kWay;
    Say(player, kInnkeeper,
        "A traveller had lost the way to the meadow. Which one would you have shown him?");
    // Colons separate the answers, and the choice comes back counted from 1, so the wood is 1 and
    // the brook 2.
    OfferAnswers(player, kInnkeeper, "Through the wood:Along the brook");
}

// All that follows stands on one page.
void ChooseWay(Being& player, int choice) {
    constexpr int kWood = 1;
    // Breaking off here has to reset the story, or the next answer would still be taken for a
    // choice of the way.
    if (choice == kNoAnswerChosen) {
        player.story = {};
        ShowPortrait(player, false);
        return EndTalk(player, kInnkeeper);
    }
    player.story.part = Story::kHares;
    // Any choice but 1 counts as the brook.
    Say(player, kInnkeeper,
        choice == kWood ? "So did we. The wood was dark, and it had eyes."
                        : "That is the longer one, and the brook had eyes.");
    Say(player, kInnkeeper, "Hares! How many, do you think?");
    Ask(player, kTellNumberWanted);
}

void HearNumber(Zone&, Being& player, ByteReader& in) {
    in.Skip(4);
    // The part moves on before the reply goes out, so a second number finds kName and is dropped.
    if (player.story.part != Story::kHares) return;
    player.story.part = Story::kName;
    // The number isn't limited. A negative one is kept and repeated to the player as well.
    player.story.hares = in.I32();
    Say(player, kInnkeeper,
        "^2A4A8A" + std::to_string(player.story.hares) +
            "^000000, and he counted them twice. What was his name?");
    Ask(player, kTellTextWanted);
}

void HearName(Zone&, Being& player, ByteReader& in) {
    in.Skip(4);
    if (player.story.part != Story::kName) return;
    player.story.part = Story::kNone;
    // The name is whatever is left of the packet after the 4 skipped bytes, so it may have any
    // length, even none.
    Say(player, kInnkeeper, in.FixedText(in.Left()) + "! He has come back every autumn since.");
    EndTalk(player, kInnkeeper);
}

// He closed the window.
void Part(Zone&, Being& player, ByteReader&) { ShowPortrait(player, false); }

void LendBook(Being& player) {
    ShowPortrait(player, false);
    Ask(player, kTellCloseButton);
    Zone::Tell(player, PacketWriter(kTellBook).U32(kBook).U32(0));
}

constexpr ZonePacket kStoriesPackets[] = {{kAskNextPage, GoOn},
                                          {kAskEnterNumber, HearNumber},
                                          {kAskEnterText, HearName},
                                          {kAskCloseDialogue, Part}};

}  // namespace

void Say(const Being& player, int npcId, const std::string& line) {
    Zone::Tell(player, PacketWriter(kTellDialogueLine).U32(npcId).Text(line));
}

void OfferAnswers(const Being& player, int npcId, const std::string& answers) {
    Zone::Tell(player, PacketWriter(kTellAnswers).U32(npcId).Text(answers));
}

void EndTalk(const Being& player, int npcId) {
    Zone::Tell(player, PacketWriter(kTellCloseButton).U32(npcId));
}

void MeetInnkeeper(Being& player, int npcId) {
    // Forgets a story that was broken off. Otherwise a part left at kWay would make
    // AnswerInnkeeper take the answer to this menu for a choice of the way.
    player.story = {};
    ShowPortrait(player, true);
    OfferAnswers(player, npcId,
                 "Please keep my things:Tell me a story:Is there any work?:May I read your book?:Good night");
}

void AnswerInnkeeper(Being& player, int npcId, int choice) {
    // Numbered in the order of the menu in MeetInnkeeper, so both have to change together. The
    // fifth answer, "Good night", has no name and ends in the default case.
    enum { kKeepThings = 1, kStory, kWork, kReadBook };
    if (player.story.part == Story::kWay) return ChooseWay(player, choice);
    switch (choice) {
        case kStory: return BeginStory(player);
        case kWork: return AskForHunt(player, npcId);
        case kReadBook: return LendBook(player);
        default: break;
    }
    ShowPortrait(player, false);
    EndTalk(player, npcId);
    // The storage opens last, after the portrait is gone and the talk has ended.
    if (choice == kKeepThings) OpenStorage(player);
}

constinit const ZoneSubject kStoriesSubject{.packets = kStoriesPackets};
