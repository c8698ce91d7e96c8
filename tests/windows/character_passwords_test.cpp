// The keypads for the account's second password.
#include "render/texts/text_ids.h"
#include "shell/second_password.h"
#include "tests/windows/character_fixture.h"
#include "windows/login/second_password_wnd.h"

using Wnd = UISecondPasswordInputWnd;

namespace {

constexpr std::uint32_t kSeed = 0x5eed1234;

// Fixes the seed and the account before a keypad is opened, because the tests compare whole
// packets byte by byte. Both are global, so they have to be set again for each test.
class SecondPassword : public CharacterWindows {
protected:
    SecondPassword() {
        g_secondPwSeed = kSeed;
        g_secondPwAccount = 0x01020304;
    }

    void Open(WindowId windowId) {
        window = windowId;
        g_windowMgr.MakeWindow(windowId);
        screen.RunFrame();
    }
    // Relies on consecutive control numbers for the ten keys: '7' becomes kDigit + 7. It clicks by
    // digit, wherever the shuffled key is.
    void ClickDigits(const std::string& digits) {
        for (const char digit : digits) Click(window, Wnd::kDigit + digit - '0');
    }
    // The OK button and the button for the next password are at the same position. Clicks the visible one.
    void Confirm() { Click(window, FindControl(window, kIdOk) != nullptr ? int{kIdOk} : int{Wnd::kNext}); }

    // Returns the next packet from the client, with the digits that the player has clicked. The client sends
    // the positions of the keys, which are shuffled.
    std::string TakeReceived(std::size_t size) {
        std::string packet = server.TakeReceived(size);
        const auto order = MakeKeypadOrder(kSeed);
        // Two bytes of command and four of account come first, so the digits begin at index 6. A
        // sent '3' means the key at position 3, and order.at(3) is the digit on it. A byte outside
        // the ten positions throws instead of reading past the table.
        for (std::size_t i = 6; i < packet.size(); ++i)
            packet[i] = static_cast<char>('0' + order.at(packet[i] - '0'));
        return packet;
    }

    WindowId window = kSecondPasswordInputWnd;
};

// The account 0x01020304 with its lowest byte first, as the packets carry it.
const std::string kAccount = "\x04\x03\x02\x01";

}  // namespace

TEST_F(SecondPassword, IsChecked) {
    g_secondPwState = SecondPasswordState::ToType;
    Open(kSecondPasswordInputWnd);
    ClickDigits("11");
    screen.SaveScreenshot("second_password");
    Confirm();
    EXPECT_EQ(screen.GetMessageBoxTexts(), std::vector<std::string>{MsgStr(kTextPasswordOfFourDigits)});
    // The fifth digit is refused with a message.
    ClickDigits("90095");
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 2u);
    Confirm();
    // The four digits are from the second attempt only: the incomplete "11" was discarded when it
    // was refused. The command bytes are a literal of their own, since a digit directly after \x08
    // would be read as part of the escape.
    EXPECT_EQ(TakeReceived(10), "\xb8\x08" + kAccount + "9009");
    ClickDigits("1");
    Confirm();
    EXPECT_EQ(server.TakeReceived(), "") << "the keypad is locked until the response arrives";
}

TEST_F(SecondPassword, IsChanged) {
    g_secondPwState = SecondPasswordState::ToChange;
    Open(kSecondPasswordInputWnd);
    Click(window, Wnd::kChange);
    // The current password is required first.
    Confirm();
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 1u);
    ClickDigits("12");
    Click(window, Wnd::kReset);
    ClickDigits("1234");
    Confirm();
    ClickDigits("5678");
    Confirm();
    ClickDigits("5679");
    Confirm();
    EXPECT_EQ(screen.GetMessageBoxTexts().back(), MsgStr(kTextPasswordsDiffer));
    // After the mismatch, the new password starts again from its first entry, while the current
    // one, 1234, is kept. So 0456 is needed twice, and the packet has 2 + 4 + 4 + 4 = 14 bytes.
    ClickDigits("0456");
    Confirm();
    ClickDigits("0456");
    Confirm();
    EXPECT_EQ(TakeReceived(14), "\xbe\x08" + kAccount + "12340456");
}

TEST_F(SecondPassword, IsMadeAndDeleted) {
    g_secondPwState = SecondPasswordState::ToMake;
    Open(kSecondPasswordEditWnd);
    g_windowMgr.GetWindow<Wnd>(window)->StartWithNewPassword();
    ClickDigits("3141");
    Confirm();
    ClickDigits("3141");
    Confirm();
    // The password is typed twice but sent once, which gives 2 + 4 + 4 = 10 bytes.
    EXPECT_EQ(TakeReceived(10), "\xba\x08" + kAccount + "3141");

    g_windowMgr.DeleteWindow(window);
    g_secondPwState = SecondPasswordState::Checked;
    Open(kSecondPasswordEditWnd);
    // Deleting takes a single entry, unlike making, where it has to be repeated.
    ClickDigits("3141");
    Confirm();
    EXPECT_EQ(TakeReceived(10), "\xbc\x08" + kAccount + "3141");
}

TEST_F(SecondPassword, KeypadHasRandomPosition) {
    for (int i = 0; i < 30; ++i) {
        Open(kSecondPasswordInputWnd);
        const UIWindow* keypad = g_windowMgr.GetWindow(window);
        // Both limits are exclusive: x is from 51 to 99, and y from 58 to 114.
        EXPECT_TRUE(keypad->X() > 50 && keypad->X() < 100) << keypad->X();
        EXPECT_TRUE(keypad->Y() > 57 && keypad->Y() < 115) << keypad->Y();
        g_windowMgr.DeleteWindow(window);
    }
}
