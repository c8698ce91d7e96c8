// The list of servers. The login offers the account servers with it, then the character servers.
#pragma once

#include <string>

#include "shell/request.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UIServerListBox;

class UISelectServerWnd : public UIFrameWnd {
public:
    // What OK asks of the mode with the chosen index, and the name of the setting that remembers the choice.
    void SetAnswer(Request<void, int> chosen, const std::string& valueName);
    void AddServer(const std::string& name, const std::string& balloonText);
    void ChooseLast();      // once all are there: the one again that was chosen last
    void ShowExitButton();  // before the first choice nothing comes that a cancel could lead back to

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
