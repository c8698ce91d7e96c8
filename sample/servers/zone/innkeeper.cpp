// The innkeeper, an NPC. She stores the players' items, tells a story in which the player decides something,
// lends a book, and has a quest.
#include "sample/servers/zone/innkeeper.h"

#include "sample/content_ids.h"
#include "sample/servers/zone/zone.h"

namespace {

// Leads a player through the innkeeper's menu and her story. The story is a small state machine:
// `player.story.part` holds the step reached, and each step sets the next one and asks the client
// for a button press, a menu choice, a number or a text. The story's packet handlers ignore input
// that belongs to another step. Choices from the main menu and from the story's menu both arrive
// in `ChooseInnkeeperAnswer`, which tells them apart by the same field.
void ShowPortrait(const ZoneActor& player, bool isShown) {
    constexpr std::size_t kNameSize = 64;
    Zone::Send(player, PacketWriter(kTellPictureV2)
                           .FixedText("innkeeper", kNameSize)
                           .U8(isShown ? kPictureOnRight : kPictureGone));
}

void SendPrompt(const ZoneActor& player, PacketId packetId) {
    Zone::Send(player, PacketWriter(packetId).U32(kInnkeeper));
}

void BeginStory(ZoneActor& player) {
    player.story = {Story::kOpening};
    SendDialogueLine(player, kInnkeeper, "^8A4A2AThe night of the hares^000000");
    SendDialogueLine(player, kInnkeeper,
                     "It was the last night of autumn, and somebody knocked at this very door.");
    SendPrompt(player, kTellNextButton);
}

void ContinueStory(Zone&, ZoneActor& player, ByteReader&) {
    // A repeated or late packet finds a different part and does nothing, so no line appears twice.
    if (player.story.part != Story::kOpening) return;
    player.story.part = Story::kWay;
    SendDialogueLine(player, kInnkeeper,
                     "A traveller had lost the way to the meadow. Which one would you have shown him?");
    SendAnswerMenu(player, kInnkeeper, "Through the wood:Along the brook");
}

// The rest of the story appears on the same page of the dialogue, below the earlier lines.
void ChooseWay(ZoneActor& player, int choice) {
    constexpr int kWood = 1;
    // Leaving the menu without a choice ends the story. The reset matters, because the next menu
    // choice would otherwise be taken for a way.
    if (choice == kNoAnswerChosen) {
        player.story = {};
        ShowPortrait(player, false);
        return SendCloseButton(player, kInnkeeper);
    }
    player.story.part = Story::kHares;
    SendDialogueLine(player, kInnkeeper,
                     choice == kWood ? "So did we. The wood was dark, and it had eyes."
                                     : "That is the longer one, and the brook had eyes.");
    SendDialogueLine(player, kInnkeeper, "Hares! How many, do you think?");
    SendPrompt(player, kTellNumberWanted);
}

void OnNumberEntered(Zone&, ZoneActor& player, ByteReader& in) {
    in.Skip(4);
    if (player.story.part != Story::kHares) return;
    player.story.part = Story::kName;
    player.story.hares = in.I32();
    SendDialogueLine(player, kInnkeeper,
                     "^2A4A8A" + std::to_string(player.story.hares) +
                         "^000000, and he counted them twice. What was his name?");
    SendPrompt(player, kTellTextWanted);
}

void OnNameEntered(Zone&, ZoneActor& player, ByteReader& in) {
    in.Skip(4);
    if (player.story.part != Story::kName) return;
    // Further texts are now ignored. The portrait stays until the client reports the end of the
    // dialogue, which calls `OnDialogueClosed`.
    player.story.part = Story::kNone;
    SendDialogueLine(player, kInnkeeper,
                     in.FixedText(in.BytesLeft()) + "! He has come back every autumn since.");
    SendCloseButton(player, kInnkeeper);
}

void OnDialogueClosed(Zone&, ZoneActor& player, ByteReader&) { ShowPortrait(player, false); }

void LendBook(ZoneActor& player) {
    ShowPortrait(player, false);
    SendPrompt(player, kTellCloseButton);
    Zone::Send(player, PacketWriter(kTellBook).U32(kBook).U32(0));
}

constexpr ZonePacket kPackets[] = {{kAskNextPage, ContinueStory},
                                   {kAskEnterNumber, OnNumberEntered},
                                   {kAskEnterText, OnNameEntered},
                                   {kAskCloseDialogue, OnDialogueClosed}};

}  // namespace

void SendDialogueLine(const ZoneActor& player, int npcId, const std::string& line) {
    Zone::Send(player, PacketWriter(kTellDialogueLine).U32(npcId).Text(line));
}

void SendAnswerMenu(const ZoneActor& player, int npcId, const std::string& answers) {
    Zone::Send(player, PacketWriter(kTellAnswers).U32(npcId).Text(answers));
}

void SendCloseButton(const ZoneActor& player, int npcId) {
    Zone::Send(player, PacketWriter(kTellCloseButton).U32(npcId));
}

void StartDialogueWithInnkeeper(ZoneActor& player, int npcId) {
    // Forgets a story that was broken off. With `part` still at `kWay`, the answer to the menu
    // below would go to `ChooseWay`.
    player.story = {};
    ShowPortrait(player, true);
    SendAnswerMenu(
        player, npcId,
        "Please keep my things:Tell me a story:Is there any work?:May I read your book?:Good night");
}

void ChooseInnkeeperAnswer(ZoneActor& player, int npcId, int choice) {
    // Answers count from 1 in the order of the menu. The fifth, "Good night", has no name here and
    // takes the default case.
    enum { kKeepThings = 1, kStory, kWork, kReadBook };
    // Must come before the switch, as both menus count from 1: choice 2 means the brook during the
    // story, but otherwise asks for the story.
    if (player.story.part == Story::kWay) return ChooseWay(player, choice);
    switch (choice) {
        case kStory: return BeginStory(player);
        case kWork: return TalkAboutHunt(player, npcId);
        case kReadBook: return LendBook(player);
        default: break;
    }
    // Storing things, "Good night" and other choices without a case end the talk here. The storage
    // opens after the close button has been sent.
    ShowPortrait(player, false);
    SendCloseButton(player, npcId);
    if (choice == kKeepThings) OpenStorage(player);
}

constinit const ZoneHandlers kZoneInnkeeperHandlers{.packets = kPackets};
