// Questions of other players and of the game, each in a small box that goes by itself once it is answered: a
// party, a guild, a friend, a marriage. The game mode gets the answer.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "render/texts/text_ids.h"
#include "ui/mode_messages.h"
#include "windows/question_wnd.h"

struct QuestionRow {
    TextId question;                    // behind the name, where there is one
    Request<void, int, bool> answer{};  // id, whether he agrees
    std::uint16_t state = 0;            // of a recording; 0: it keeps neither the box nor its answer
};
// clang-format off
inline constexpr QuestionRow
    kPartyRequest         {kTextInvitesToParty,       kModeAnswerParty,    21750},
    kGuildRequest         {kTextInvitesToGuild,       kModeAnswerGuild,    21800},
    kAllianceRequest      {kTextAsksForAlliance,      kModeAnswerAlliance},
    kMarriageRequest      {kTextAsksToMarry,          kModeAnswerMarriage},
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
    // Whether he can be shown at once. While another waits for his answer, the question is kept until then.
    bool CanAskNowOrQueue(int id, const RequestCall& question);
    virtual void Answer(bool isYes);
    static constexpr int kUnknownPlayer = -1;  // a recording doesn't tell who
    virtual void Restore(const std::string& subject) { AskPlayer(kUnknownPlayer, subject); }
    void ShowQuestion(const std::string& text);

    const QuestionRow& m_request;
    int m_id = 0;           // of who asks, or of what it is about
    std::string m_subject;  // his name; a recording keeps it

private:
    void AskPlayer(int id, const std::string& name);

    std::vector<std::pair<int, RequestCall>> m_waiting;  // by who asks, the first one first
};

// Those that are no more than their row.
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

// An adoption is asked about twice: whether the player accepts it, and whether he is sure.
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

// Whether a place, or a kind of target, is the right one for good. The subject is its kind, a byte.
class UIStarPlaceAcceptWnd : public UIPlainRequestWnd<kStarPlaceRequest> {
    void OnRequest(RequestCall& call) override;
    void Answer(bool isYes) override;
    void Restore(const std::string& kind) override {
        if (!kind.empty()) AskAbout(kind[0]);
    }
    void AskAbout(int kind);
};

// Whether what was chosen for a conversion may be used up.
class UIMixAcceptWnd : public UIPlainRequestWnd<kMixRequest> {
    void Answer(bool isYes) override;
};

// Whether the player wears what will belong to him for good then: index and place.
class UIYourItemWnd : public UIPlainRequestWnd<kYourItemRequest> {
    void OnRequest(RequestCall& call) override;
    void Answer(bool isYes) override;

    int m_location = 0;
};
