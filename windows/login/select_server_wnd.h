// The list in which the player chooses a server. The login uses it first for the account servers, then for
// the character servers.
#pragma once

#include <string>

#include "shell/request.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UIServerListBox;

class UISelectServerWnd : public UIFrameWnd {
public:
    // Sets the request that tells the login mode which server the player has chosen, by its index in the
    // list. `valueName` is the name of the setting that saves the choice.
    void SetChoiceRequest(Request<void, int> chosen, const std::string& valueName);
    void AddServer(const std::string& name, const std::string& balloonText);
    // Selects the server that the player has chosen last. Call this after all servers were added.
    void SelectRememberedServer();
    // Replaces the cancel button with an exit button. Use this if there is no earlier step to go back to.
    void ShowExitButton();

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

private:
    void Choose();
    void LoadLastChoice();
    void SaveLastChoice();

    UIServerListBox* m_list = nullptr;
    UIBitmapButton* m_cancelButton = nullptr;
    UIBitmapButton* m_exitButton = nullptr;
    Request<void, int> m_chosen{};
    std::string m_valueName;
    int m_rememberedIndex = 0;
};
