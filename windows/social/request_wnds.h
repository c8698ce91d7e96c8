// Questions of other players and of the game, each in a small box that goes by itself once it is answered: a
// party, a guild, a friend, a marriage. The game mode gets the answer.
#pragma once

#include <string>

#include "windows/trade/deal_questions_wnd.h"

// What differs between those that name who asks.
struct RequestRow {
    int request;              // the window message that brings it: id, name
    int question;             // behind the name
    int answer;               // the mode message: id, 1 or 0
    std::uint16_t state = 0;  // of a recording; 0: it keeps neither the box nor its answer
};

class UIRequestWnd : public UIExchangeAcceptWnd {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    explicit UIRequestWnd(const RequestRow& row) : m_request(row) {}
    virtual void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c);
    virtual void Answer(bool isYes);
    virtual void Restore(const std::string& name) { SendMsg(nullptr, m_request.request, 0, PtrArg(name)); }
    void ShowQuestion(const std::string& text);

    const RequestRow& m_request;
    int m_askingId = 0;
    std::string m_askingName;
};

class UIJoinPartyAcceptWnd : public UIRequestWnd {
public:
    UIJoinPartyAcceptWnd();
};
class UIJoinGuildAcceptWnd : public UIRequestWnd {
public:
    UIJoinGuildAcceptWnd();
};
class UIAllyGuildAcceptWnd : public UIRequestWnd {
public:
    UIAllyGuildAcceptWnd();
};
class UICoupleAcceptWnd : public UIRequestWnd {
public:
    UICoupleAcceptWnd();
};

// An adoption is asked about twice: whether the player accepts it, and whether he is sure.
class UIBabyAcceptWnd : public UIRequestWnd {
public:
    UIBabyAcceptWnd();

protected:
    void Answer(bool isYes) override;
};
class UIBabyAcceptWnd2 : public UIRequestWnd {
public:
    UIBabyAcceptWnd2();
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) override;
    void Restore(const std::string&) override {}
};

class UIJoinFriendAcceptWnd : public UIRequestWnd {
public:
    UIJoinFriendAcceptWnd();

protected:
    void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) override;
    void Answer(bool isYes) override;
    void Restore(const std::string& name) override { OnRequest(0, 0, PtrArg(name)); }

private:
    int m_characterId = 0;
};

// --- Questions of the game itself

// Whether a place, or a kind of target, is the right one for good.
class UIStarPlaceAcceptWnd : public UIRequestWnd {
public:
    UIStarPlaceAcceptWnd();
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) override;
    void Answer(bool isYes) override;
};

// Whether what was chosen for a conversion may be used up.
class UIMixAcceptWnd : public UIRequestWnd {
public:
    UIMixAcceptWnd();

protected:
    void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) override;
    void Answer(bool isYes) override;
};

// Whether the player wears what will belong to him for good then: index and place.
class UIYourItemWnd : public UIRequestWnd {
public:
    UIYourItemWnd();

protected:
    void OnRequest(std::intptr_t a, std::intptr_t b, std::intptr_t c) override;
    void Answer(bool isYes) override;

private:
    int m_location = 0;
};
