// The base of every window and control. Each draws itself into a surface of its own, only after something
// changed; the surface is put on the screen every frame.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/rect.h"
#include "shell/request.h"
#include "ui/colors.h"
#include "ui/controls/control_events.h"
#include "ui/window_ref.h"

class ByteReader;
class CBitmapRes;
class CDCBitmap;
class CPaletteRes;
class CSprRes;
struct CSprClip;
struct DragRecord;
struct ItemInfo;

// What of a surface shows the window behind it.
inline constexpr TextColor kTransparentFill = Rgb(255, 0, 255);

// A rectangle on the screen in one colour (ARGB).
struct UIScreenBox {
    int x = 0, y = 0, width = 0, height = 0;
    std::uint32_t color = 0;
};

// What lies above what, whatever the player turns to. Within a layer the window to which the player has
// turned last is on top.
enum class UILayer {
    Signs,  // over heads and in the world: a new one lies below the others
    Windows,
    Questions,  // of other players: answered once they can have been read
    Lists,      // menus and lists that drop down, and the buttons of a playback
    Box,        // the modal one
    Hints,
};

enum UIWindowTrait : unsigned;
struct UIWindowRow;
struct WndInfo;

class UIWindow {
public:
    UIWindow();
    virtual ~UIWindow();
    UIWindow(const UIWindow&) = delete;
    UIWindow& operator=(const UIWindow&) = delete;

    // Sets the size and lets the window build its children: `OnCreate`, then `OnPostCreate`.
    void Create(int width, int height);

    // The window's id, or the control's: what it gives its parent with a command.
    int Id() const { return m_id; }
    void SetId(int id) { m_id = id; }
    // From the parent's left upper corner; a top-level window's place is that on the screen.
    int X() const { return m_x; }
    int Y() const { return m_y; }
    int Width() const { return m_width; }
    int Height() const { return m_height; }
    bool IsShown() const;      // within its parent; a minimised window hides what lies below its title
    bool IsDisplayed() const;  // and all that it lies in are shown
    bool HasTrait(UIWindowTrait trait) const;  // as its row says
    UILayer Layer() const { return m_layer; }  // as its row says, or whoever added it
    void SetLayer(UILayer layer) { m_layer = layer; }
    bool IsQuestion() const;                               // another player asks it
    std::uint32_t OpenedAt() const { return m_openedAt; }  // or came to sight again; milliseconds
    UIWindow* Parent() const { return m_parent; }
    UIWindow* TopWindow();                     // itself or the ancestor that has no parent
    void GetGlobalCoor(int& x, int& y) const;  // from this window to the screen
    platform::Rect ScreenRect() const;
    bool IsDescendantOf(const UIWindow* window) const;

    // Children are drawn in this order and belong to their parent.
    const std::vector<std::unique_ptr<UIWindow>>& Children() const { return m_children; }
    template <typename T>
    T* AddChild(std::unique_ptr<T> child) {
        T* added = child.get();
        InsertChild(std::move(child));
        return added;
    }
    // Constructs, creates, places and adds a child in one step.
    template <typename T, typename... Args>
    T* NewChild(int x, int y, int width, int height, Args&&... args) {
        auto child = std::make_unique<T>(std::forward<Args>(args)...);
        child->Create(width, height);
        child->Move(x, y);
        return AddChild(std::move(child));
    }
    void DeleteChild(UIWindow* child);  // gone at the next input pass, so a control may delete itself
    void ClearChildren();

    // A top-level window that belongs to another one stays above it and is closed with it.
    UIWindow* Owner() const { return m_owner; }
    void SetOwner(UIWindow* owner);  // null: none

    // What the window manager and others ask and tell. Positions are the window's own.
    virtual void Resize(int width, int height);  // to a fresh surface
    virtual bool IsFrameWnd() const { return false; }
    virtual void Move(int x, int y);
    virtual bool CanGetFocus() const { return false; }  // takes what is typed once it is clicked
    // A plain box that the screen shows behind the window; false: none.
    virtual bool GetTransBoxInfo(UIScreenBox&) const { return false; }
    virtual bool IsInputTransparent() const { return false; }  // clicks reach the world as well
    virtual bool ShouldDoHitTest() const { return true; }      // false: the mouse does not see it
    // Drawn into its parent's surface, with which it fades: whatever is drawn anew there is drawn here, too.
    virtual bool IsDrawnOnParent() const { return false; }
    // Something was dropped here. As it stands: the parent gets it; without one the drag ends.
    virtual void DragAndDrop(int x, int y, const DragRecord& drag);
    virtual void UseLayout(WndInfo& /*layout*/) {}  // its saved place and size, right after it was made
    virtual void StoreInfo() {}                     // before it is deleted: time to save them
    virtual void SaveDragOrigin();
    virtual void MoveByDragDelta(int dx, int dy);  // from where `SaveDragOrigin` found it; on the screen
    virtual void SetShow(bool show);
    virtual void OnCreate(int /*width*/, int /*height*/) {}
    virtual void OnDestroy() {}
    virtual void OnProcess() {}  // once a frame while it is shown
    virtual void OnDraw() {}     // onto a cleared surface, after `Invalidate`
    virtual void OnPostCreate() {}
    virtual void OnSetFocus() {}
    virtual void OnKillFocus() {}
    virtual void OnLBtnDown(int /*x*/, int /*y*/) {}
    virtual void OnLBtnDblClk(int /*x*/, int /*y*/) {}  // the second press came as `OnLBtnDown` first
    virtual void OnMouseMove(int /*x*/, int /*y*/) {}
    virtual void OnMouseHover(int /*x*/, int /*y*/) {}  // every frame while the cursor is here, buttons up
    virtual void OnMouseLeave() {}
    virtual void OnMouseShape(int x, int y);  // sets the cursor; as it stands: the usual one
    virtual void OnLBtnUp(int /*x*/, int /*y*/) {}
    virtual void OnRBtnDown(int /*x*/, int /*y*/) {}
    virtual void OnRBtnUp(int /*x*/, int /*y*/) {}
    virtual void OnRBtnDblClk(int /*x*/, int /*y*/) {}
    virtual void OnWheel(int delta);  // above 0 away from the player; as it stands: the parent gets it
    virtual void OnMove(int /*x*/, int /*y*/) {}
    // What its controls tell (ui/controls/control_events.h).
    virtual void OnCommand(const UICommand&) {}
    virtual int OnScroll(const UIScroll&) { return 0; }  // gives the steps that it really moved
    virtual void OnTab(int /*tab*/) {}                   // chosen in the window's tabs
    virtual void OnListChoice(const UIWindow* /*list*/, int /*row*/) {}  // in a list that drops down
    virtual void OnResizerDragged(int /*direction*/, int /*width*/, int /*height*/) {
    }                                             // `UIResizer::Direction`
    virtual void OnMenuRequested(int /*row*/) {}  // a right click on a list
    virtual void OnKeyCommand(UIKey key);         // as it stands: Enter and Escape are for the parent
    // What `Ask(*window, kNpcSays, text)` brings here (ui/window_requests.h).
    virtual void OnRequest(RequestCall&) {}  // `call.Answer(kNpcSays, this, &UISayDialogWnd::Say)`
    virtual void Invalidate() { m_isDirty = true; }
    virtual void OnInvalidateAll() { Invalidate(); }
    void InvalidateAll();  // with its shown children
    // What the whole surface is tinted with (ARGB). As it stands: its own colour and transparency, or its
    // parent's where it has none.
    virtual std::uint32_t GetFadeColor() const;
    void SetBlitColor(std::uint32_t argb) { m_blitColor = argb; }
    void FadeTo(int alpha);  // within a moment; 255: not transparent at all
    // A window that answers true draws on the screen itself before its surface is shown.
    virtual bool GetCustomBackground() const { return false; }
    virtual void DrawCustomBackground() {}
    // Its state for a replay (a tagged record list), and what such a state is given back by.
    virtual std::vector<std::uint8_t> GetReplayData() { return {}; }
    virtual void RestoreReplayData(std::span<const std::uint8_t> /*state*/) {}

    // --- Drawing into the window's surface. Type 0 is the usual font.
    void ClearAll(TextColor color);
    void ClearRect(TextColor color, int left, int top, int right, int bottom);
    void FillBox(int x, int y, int width, int height, TextColor color);
    void DrawBox(int x, int y, int width, int height, TextColor color);       // one pixel wide
    void DrawRoundBox(int x, int y, int width, int height, TextColor color);  // with rounded corners
    void DrawTriangle(int x1, int y1, int x2, int y2, int x3, int y3, TextColor color);

    void DrawBitmap(int x, int y, const CBitmapRes* bitmap, bool transparent = true);  // null draws nothing
    void DrawBitmap(int x, int y, const std::string& name, bool transparent = true);
    // A copy in one colour: 0 grey, 1 red, 2 green, 3 blue.
    void DrawSprite(int x, int y, CBitmapRes* bitmap, int tint);

    void DrawString(int x, int y, std::string_view text, int fontType = 0, int height = 12,
                    TextColor color = kBlack, bool bold = false);
    // Letters without codes, all of one character set. Only what lies between two columns is seen.
    void DrawLetters(int x, int y, std::string_view letters, int codePage, TextColor color, int left,
                     int right);
    void DrawStringRight(int right, int y, std::string_view text, int fontType = 0, int height = 12,
                         TextColor color = kBlack, bool bold = false);
    void DrawStringShadow(int x, int y, std::string_view text, TextColor color, TextColor shadow,
                          int fontType = 0, int height = 12);  // the shadow one pixel right and down
    void DrawStringOutline(int x, int y, std::string_view text, TextColor color, TextColor outline,
                           int fontType = 0, int height = 12, bool bold = false);
    void DrawStringBold(int x, int y, std::string_view text, TextColor color, TextColor colorLeft,
                        int fontType = 0, int height = 12);  // a second time at x - 1
    // "^" and six hexadecimal digits change the colour; the one in force at the end comes back in `color`.
    // Gives the width that was drawn.
    int DrawColoredString(int x, int y, std::string_view text, int fontType, int height, TextColor& color);
    // For tests: hears of every text that any window draws, and where. Null: nobody does.
    using TextListener = void (*)(const UIWindow& window, int x, int y, std::string_view text);
    static void SetTextListener(TextListener listener);
    // A text that may need more room than it has. What is longer is shortened, and told whole while the
    // cursor is over it.
    void DrawStringInWidth(int x, int y, int room, std::string_view text, TextColor color = kBlack) {
        DrawString(x, y, FitText(x, y, room, text), 0, 12, color);
    }
    // The same for the other ways to draw: gives what is to be drawn at that place, without colour codes.
    std::string FitText(int x, int y, int room, std::string_view text, int fontType = 0, int height = 12,
                        bool bold = false);
    // With them, for `DrawColoredString`.
    std::string FitColoredText(int x, int y, int room, std::string_view text, int fontType = 0,
                               int height = 12, bool bold = false);
    int GetTextWidth(std::string_view text, int fontType = 0, int height = 12, bool bold = false) const;
    int GetTextHeight(std::string_view text, int fontType = 0, int height = 12, bool bold = false) const;

    // A framed box; a width or height of 0 is the window's.
    void DrawSysBox(int x = 0, int y = 0, int width = 0, int height = 0);
    void DrawItemSlotBack(int x, int y);
    void DrawItemIcon(int x, int y, const std::string& itemName, bool identified);  // the item id as text
    void DrawItemWithCount(int x, int y, const std::string& itemName, bool identified, int count);
    void DrawPrice(int price, std::string_view text, int x, int y);  // its colour tells how much it is

    // --- Items by their record (item_names.cpp)
    void DrawItemInfoIcon(int x, int y, const ItemInfo& item, bool asIdentified = false);
    // The name from its parts, each in its colour; gives the width that was drawn. `color` is that of a
    // damaged item. A maker whose name isn't known yet has the window drawn anew once it is.
    int DrawItemName(int x, int y, const ItemInfo& item, TextColor color = kBlack, bool withSlots = false);
    // On one line, else on two around y with "..." at the end of what is longer still.
    void DrawItemNameInWidth(int x, int y, int width, const ItemInfo& item, bool withSlots = false);

    // One image of an actor's sprite sheet over the surface, its anchor at (x, y). It is shown each frame
    // until the window draws itself anew, in the window's fade colour. `palette` recolours it; null: the
    // sheet's own colours.
    void DrawActorSprite(float x, float y, CSprRes* sheet, const CSprClip& clip, float scale,
                         CPaletteRes* palette = nullptr);

    // --- What a recording keeps of the player's doings in this window; nothing while none is made.
    void SaveButtonEventToReplay(int id, int value = 0, int more = 0, int last = 0);
    void SaveButtonEventToReplay(const UICommand& command);
    void SaveEditTextsToReplay();
    void RestoreEditTexts(ByteReader& in);  // from byte 14 of such an event on
    void SaveItemEventToReplay(int x, int y, const DragRecord& drag, int windowId);
    void SaveTextEventToReplay(int value, std::string_view text);

    // --- For the window manager.
    void Process();                                // `OnProcess` of all that is shown
    void Render(int parentX, int parentY);         // draws anew what changed, and puts all on the screen
    UIWindow* FindWindowAt(int& x, int& y);        // the topmost one there; x and y become its own
    void ShowFullTextToolTip(int x, int y) const;  // what `FitText` cut there, also in labels
    void NotifyDestroyed();  // `StoreInfo` of the window, `OnDestroy` of all below it too

protected:
    // Tells the parent, if there is one, that this control was used.
    void TellParent(int id, int value = 0) const;
    bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < m_width && y < m_height; }
    CDCBitmap& Surface();  // made when it is first drawn into

    int m_x = 0, m_y = 0, m_width = 0, m_height = 0;
    bool m_isShown = true;
    bool m_isDirty = true;
    std::uint32_t m_blitColor = 0xffffffff;

private:
    friend class UIWindowMgr;
    template <typename T>
    friend class UIRef;
    struct ActorSprite;

    // A part of an item's name; a colour stands out from that of the name.
    struct ItemNamePart {
        std::string text;
        TextColor color = kNoColor;
    };
    std::vector<ItemNamePart> SplitItemNameParts(const ItemInfo& item, bool withSlots);
    ItemNamePart GetMakerPart(const ItemInfo& item);
    void DrawTextPartsInWidth(int x, int y, int width, const std::vector<ItemNamePart>& parts,
                              TextColor color);

    struct ShortenedText {
        int x, y, width, height;
        std::string text;
    };

    void InsertChild(std::unique_ptr<UIWindow> child);
    bool IsOutsideParent() const;  // by its parent's edges
    void Redraw();
    int GetAlpha() const;  // on its way from one `FadeTo` to the next

    int m_id = -1;
    int m_modalDepth;  // how many modal boxes were up when it was made
    int m_dragOriginX = 0, m_dragOriginY = 0;
    int m_fadeFrom = 255, m_fadeTo = 255;
    std::uint32_t m_fadeStart = 0;  // milliseconds
    std::uint32_t m_openedAt = 0;   // likewise
    UIWindow* m_parent = nullptr;
    UIWindow* m_owner = nullptr;
    UILayer m_layer{};
    const UIWindowRow* m_row = nullptr;                       // that made it
    std::shared_ptr<void> m_life = std::make_shared<char>();  // null once it is closed
    std::vector<std::unique_ptr<UIWindow>> m_children;
    std::unique_ptr<CDCBitmap> m_surface;  // null until something is drawn
    std::vector<ActorSprite> m_actorSprites;
    std::vector<ShortenedText> m_shortenedTexts;
};

// For those below the floor of the window's class. A request that it doesn't know does nothing, and gives its
// result's zero. (A member would hide the `Ask` that goes to the mode from all windows.)
template <typename Result, typename... Args>
Result Ask(UIWindow& window, Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    RequestCall call(request, std::move(args)...);
    window.OnRequest(call);
    return call.ResultOf(request);
}

// The picture of that name ("유저인터페이스\btn_ok.bmp") from the selected skin, the language's folder or the
// usual one. Null when it can't be loaded.
CBitmapRes* GetUIBitmap(const std::string& name);

// One of the skin's colours, for texts and fills.
TextColor GetColorChip(int column, int row);
