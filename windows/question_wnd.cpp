/*
 * A message box that creates its question apart from its buttons, so derived windows can reuse the
 * text alone.
 */
#include "windows/question_wnd.h"

#include "ui/controls/list_box.h"

void UIQuestionWnd::OnCreate(int, int) {
    AddQuestion();
    AddOkAndCancel(91);
}

void UIQuestionWnd::AddQuestion() {
    m_question = NewChild<UITextViewer>(10, 22, m_width - 20, m_height - 55);
}

void UIQuestionWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\win_msgbox.bmp"); }
