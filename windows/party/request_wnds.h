// Questions from other players and from the game, each in a small box: invitations to a party or a guild,
// friendship, marriage and others. The box closes when the player has answered, and the answer is sent to the
// game mode.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "render/texts/text_ids.h"
#include "ui/mode_messages.h"
#include "windows/question_wnd.h"

struct QuestionRow {
    TextId question;  // If another player asks, their name stands in front of the question.
    // The request that sends the answer to the game mode: `m_id`, and whether the player agrees.
    Request<void, int, bool> answer{};
    // The tag of the question's state in a recording. If 0, a question that is open when the recording begins
    // isn't recorded.
    std::uint16_t state = 0;
};
// clang-format off
inline constexpr QuestionRow
    kPartyRequest         {kTextInvitesToParty,       kModeAnswerParty,    21750},
    kGuildRequest         {kTextInvitesToGuild,       kModeAnswerGuild,    21800},
    kAllianceRequest      {kTextAsksForAlliance,      kModeAnswerAlliance, 21850},
    kMarriageRequest      {kTextAsksToMarry,          kModeAnswerMarriage, 21450},
    kFriendRequest        {kTextWantsToBeFriend,      {},                  21600},
    kAdoptionRequest      {kTextAsksToAdopt,          kModeAnswerAdoption, 21500},
    kAdoptionConfirmation  {kTextAskAdoptionAgain,     kModeAnswerAdoption, 21550},
    kStarPlaceRequest     {kTextAskChooseForGood,     {},                  21700},
    kMixRequest           {kTextAskConsumeItems},
    kYourItemRequest      {kTextAskWearForGood};
// clang-format on

class UIRequestWnd : public UIQuestionWnd {
public:
    explicit UIRequestWnd(const QuestionRow& row) : m_request(row) {}
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    // Returns whether the question can be shown now. If another question is still unanswered, stores this
    // one, so that it is shown afterwards.
    bool CanAskNowOrQueue(int id, const RequestCall& question);
    virtual void Answer(bool isYes);
    static constexpr int kUnknownPlayer = -1;  // Recordings don't contain the id of the player who asks.
    // Shows the question again while a recording is played.
    virtual void Restore(const std::string& subject) { AskPlayer(kUnknownPlayer, subject); }
    void ShowQuestion(const std::string& text);

    const QuestionRow& m_request;
    // The id of the player who asks, or of the thing that the question is about.
    int m_id = 0;
    // The name of the player who asks. It is part of the recorded state.
    std::string m_subject;

private:
    void AskPlayer(int id, const std::string& name);

    // The questions that wait for their turn, each with the value that `m_id` will have.
    std::vector<std::pair<int, RequestCall>> m_waiting;
};

// For questions that are completely described by a `QuestionRow`. Also the base of some questions that need
// more.
template <const QuestionRow& row>
class UIPlainRequestWnd : public UIRequestWnd {
public:
    UIPlainRequestWnd() : UIRequestWnd(row) {}
};
using UIJoinPartyAcceptWnd = UIPlainRequestWnd<kPartyRequest>;
using UIJoinGuildAcceptWnd = UIPlainRequestWnd<kGuildRequest>;
using UIAllyGuildAcceptWnd = UIPlainRequestWnd<kAllianceRequest>;
using UICoupleAcceptWnd = UIPlainRequestWnd<kMarriageRequest>;
using UIBabyAcceptWnd2 = UIPlainRequestWnd<kAdoptionConfirmation>;

// An adoption needs two answers: whether the player agrees, and whether they are sure.
class UIBabyAcceptWnd : public UIPlainRequestWnd<kAdoptionRequest> {
    void Answer(bool isYes) override;
};

class UIJoinFriendAcceptWnd : public UIPlainRequestWnd<kFriendRequest> {
    void OnRequest(RequestCall& call) override;
    void Answer(bool isYes) override;
    void Restore(const std::string& name) override { AskForFriendship(kUnknownPlayer, 0, name); }
    void AskForFriendship(int account, int character, const std::string& name);

    int m_characterId = 0;
};

// Asks the player to confirm the choice of a place or of a kind of target, which is permanent. The server
// sends this question, and only the server knows what the choice is used for. `m_subject` contains the kind
// of place or target as a single byte.
class UIStarPlaceAcceptWnd : public UIPlainRequestWnd<kStarPlaceRequest> {
    void OnRequest(RequestCall& call) override;
    void Answer(bool isYes) override;
    void Restore(const std::string& kind) override {
        if (!kind.empty()) AskAbout(kind[0]);
    }
    void AskAbout(int kind);
};

// Asks whether the items that the player has chosen for a conversion into other items may be used up.
class UIMixAcceptWnd : public UIPlainRequestWnd<kMixRequest> {
    void Answer(bool isYes) override;
};

// Asks whether the player really wants to wear an item, because wearing it binds it to their character.
class UIYourItemWnd : public UIPlainRequestWnd<kYourItemRequest> {
    void OnRequest(RequestCall& call) override;
    void Answer(bool isYes) override;

    int m_location = 0;
};
