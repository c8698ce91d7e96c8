// The base class of all windows and controls. Each one draws into its own surface, but only after something
// has changed. The surface is drawn on the screen in every frame.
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

// Areas of a surface in this colour are transparent.
inline constexpr TextColor kTransparentFill = Rgb(255, 0, 255);

// A rectangle on the screen, filled with one colour (ARGB).
struct UIScreenBox {
    int x = 0, y = 0, width = 0, height = 0;
    std::uint32_t color = 0;
};

// The drawing order: windows of a later layer are always above those of the earlier ones. Within a layer, the
// window that the player has used last is on top.
enum class UILayer {
    Signs,  // Signs above heads and other texts in the world. New ones are below the older ones.
    Windows,
    // Questions from other players. For half a second they ignore clicks, so that the player can read them.
    Questions,
    Lists,  // Menus and drop-down lists, and the buttons for playing a recording.
    Box,    // Modal boxes.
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

    // Sets the size, and then calls `OnCreate` and `OnPostCreate`, in which the window creates its children.
    void Create(int width, int height);

    // The id of a window (`WindowId`) or control. Controls pass their id to the parent with each command.
    int Id() const { return m_id; }
    void SetId(int id) { m_id = id; }
    // Relative to the upper left corner of the parent, or of the screen if there is no parent.
    int X() const { return m_x; }
    int Y() const { return m_y; }
    int Width() const { return m_width; }
    int Height() const { return m_height; }
    // Returns false if the window is hidden or lies outside its parent, like the controls of a minimised
    // window. `IsDisplayed` also checks the window's ancestors. `UIWindowMgr::IsVisible` also checks whether
    // another window covers this one.
    bool IsShown() const;
    bool IsDisplayed() const;  // Returns whether this window and all its ancestors are shown.
    // Returns whether the window has this trait in its `UIWindowRow`, its entry in the tables of windows.
    bool HasTrait(UIWindowTrait trait) const;
    // The layer in the window's `UIWindowRow`, or the one that was passed to `AddWindow`.
    UILayer Layer() const { return m_layer; }
    void SetLayer(UILayer layer) { m_layer = layer; }
    // Returns whether the window shows a question from another player, such as an invitation or a trade
    // request. Questions of NPCs and of the game don't count.
    bool IsQuestion() const;
    // When the window was opened or shown again, in milliseconds.
    std::uint32_t OpenedAt() const { return m_openedAt; }
    UIWindow* Parent() const { return m_parent; }
    UIWindow* GetTopLevelWindow();  // Returns the topmost ancestor, or this window if it has no parent.
    void GetGlobalCoor(int& x, int& y) const;  // Converts a position in this window to one on the screen.
    platform::Rect ScreenRect() const;
    bool IsDescendantOf(const UIWindow* window) const;

    // The children are owned by this window and drawn in this order.
    const std::vector<std::unique_ptr<UIWindow>>& Children() const { return m_children; }
    template <typename T>
    T* AddChild(std::unique_ptr<T> child) {
        T* added = child.get();
        InsertChild(std::move(child));
        return added;
    }
    // Creates a child at this position and adds it.
    template <typename T, typename... Args>
    T* NewChild(int x, int y, int width, int height, Args&&... args) {
        auto child = std::make_unique<T>(std::forward<Args>(args)...);
        child->Create(width, height);
        child->Move(x, y);
        return AddChild(std::move(child));
    }
    // The child is only deleted before the input of the next frame, so a control may call this for itself.
    void DeleteChild(UIWindow* child);
    void ClearChildren();

    // A window stays above its owner and is closed together with it. Only for windows without a parent.
    UIWindow* Owner() const { return m_owner; }
    void SetOwner(UIWindow* owner);  // Null if the window has no owner.

    // --- Functions that windows override. Positions are relative to the window.
    virtual void Resize(int width, int height);  // Creates a new surface if the size changes.
    virtual bool IsFrameWnd() const { return false; }
    virtual void Move(int x, int y);
    // If true, the window gets the focus when it is clicked.
    virtual bool CanGetFocus() const { return false; }
    // Sets `box` to a plain box that is drawn behind the window. Returns false if there is none.
    virtual bool GetTransBoxInfo(UIScreenBox&) const { return false; }
    // If true, clicks on the window also reach the world.
    virtual bool IsInputTransparent() const { return false; }
    virtual bool ShouldDoHitTest() const { return true; }  // If false, the mouse ignores the window.
    // If true, this control is drawn into the surface of its parent. It is redrawn and faded together with
    // the parent.
    virtual bool IsDrawnOnParent() const { return false; }
    // Called when something is dropped on the window. By default, passes it to the parent. Without a parent,
    // ends the drag. Recordings repeat the drop, but not which keys were held: don't ask for Shift here.
    virtual void DragAndDrop(int x, int y, const DragRecord& drag);
    virtual void UseLayout(WndInfo& /*layout*/) {}  // Passes the saved position and size to a new window.
    virtual void StoreInfo() {}  // Called before the window is deleted. Save its position and size here.
    virtual void SaveDragOrigin();
    // Moves the window relative to its position at the last call of `SaveDragOrigin`. Clamps it to the
    // screen.
    virtual void MoveByDragDelta(int dx, int dy);
    virtual void SetShow(bool show);
    virtual void OnCreate(int /*width*/, int /*height*/) {}
    virtual void OnDestroy() {}
    virtual void OnProcess() {}  // Called once per frame while the window is shown.
    // Draws the window on an empty surface. Called in the next frame after `Invalidate`.
    virtual void OnDraw() {}
    virtual void OnPostCreate() {}
    virtual void OnSetFocus() {}
    virtual void OnKillFocus() {}
    virtual void OnLBtnDown(int /*x*/, int /*y*/) {}
    // Called for the second press of a double click, after `OnLBtnDown`.
    virtual void OnLBtnDblClk(int /*x*/, int /*y*/) {}
    virtual void OnMouseMove(int /*x*/, int /*y*/) {}
    // Called in every frame while the cursor is on the window and no button is held.
    virtual void OnMouseHover(int /*x*/, int /*y*/) {}
    virtual void OnMouseLeave() {}
    virtual void OnMouseShape(int x, int y);  // Sets the shape of the cursor. By default, the usual one.
    virtual void OnLBtnUp(int /*x*/, int /*y*/) {}
    virtual void OnRBtnDown(int /*x*/, int /*y*/) {}
    virtual void OnRBtnUp(int /*x*/, int /*y*/) {}
    virtual void OnRBtnDblClk(int /*x*/, int /*y*/) {}
    // Positive if the wheel is turned away from the player. By default, passes the event to the parent.
    virtual void OnWheel(int delta);
    virtual void OnMove(int /*x*/, int /*y*/) {}
    // Called when a control of the window was used (see ui/controls/control_events.h).
    virtual void OnCommand(const UICommand&) {}
    // Returns by how many steps the content was really scrolled.
    virtual int OnScroll(const UIScroll&) { return 0; }
    virtual void OnTab(int /*tab*/) {}  // Called when the player selects a tab of the window.
    // Called when the player selects a row of a drop-down list.
    virtual void OnListChoice(const UIWindow* /*list*/, int /*row*/) {}
    // Called while the player drags the handle that resizes the window. `direction` is a
    // `UIResizer::Direction`.
    virtual void OnResizerDragged(int /*direction*/, int /*width*/, int /*height*/) {}
    virtual void OnMenuRequested(int /*row*/) {}  // Called when the player right-clicks a list.
    virtual void OnKeyCommand(UIKey key);         // By default, passes Enter and Escape to the parent.
    // Handles requests such as `Ask(*window, kNpcSays, npc, text)` (see ui/window_requests.h). For each
    // request that the window supports, call `call.Answer(kNpcSays, this, &UISayDialogWnd::Say)`.
    virtual void OnRequest(RequestCall&) {}
    virtual void Invalidate() { m_isDirty = true; }
    virtual void OnInvalidateAll() { Invalidate(); }
    void InvalidateAll();  // Redraws the window and its visible children.
    // Returns the colour with which the whole surface is tinted (ARGB). By default, this is the window's own
    // colour and transparency, or the parent's if the window has none.
    virtual std::uint32_t GetFadeColor() const;
    void SetBlitColor(std::uint32_t argb) { m_blitColor = argb; }
    void FadeTo(int alpha);  // Changes the transparency within 0.2 seconds. 255 is opaque.
    // If this returns true, `DrawCustomBackground` is called to draw on the screen behind the window's
    // surface.
    virtual bool GetCustomBackground() const { return false; }
    virtual void DrawCustomBackground() {}
    // These save the state of the window in a recording (as a list of tagged records) and restore it.
    virtual std::vector<std::uint8_t> GetReplayData() { return {}; }
    virtual void RestoreReplayData(std::span<const std::uint8_t> /*state*/) {}
    // Only for windows of which several may be open: returns a number that tells this one apart from the
    // others in a recording.
    virtual int GetReplayKey() const { return 0; }

    // --- Drawing on the window's surface. Font type 0 is the usual font.
    void ClearAll(TextColor color);
    void ClearRect(TextColor color, int left, int top, int right, int bottom);
    void FillBox(int x, int y, int width, int height, TextColor color);
    // Draws the outline of a box, one pixel wide.
    void DrawBox(int x, int y, int width, int height, TextColor color);
    // Draws an outline with rounded corners.
    void DrawRoundBox(int x, int y, int width, int height, TextColor color);
    void DrawTriangle(int x1, int y1, int x2, int y2, int x3, int y3, TextColor color);

    // Does nothing if `bitmap` is null.
    void DrawBitmap(int x, int y, const CBitmapRes* bitmap, bool transparent = true);
    void DrawBitmap(int x, int y, const std::string& name, bool transparent = true);
    // Draws the bitmap in shades of one colour: 0 grey, 1 red, 2 green, 3 blue.
    void DrawSprite(int x, int y, CBitmapRes* bitmap, int tint);

    void DrawString(int x, int y, std::string_view text, int fontType = 0, int height = 12,
                    TextColor color = kBlack, bool bold = false);
    // Draws letters that are all in the same code page. Codes for colours and character sets are drawn as
    // they are. Only the part between the x positions `left` and `right` is visible.
    void DrawLetters(int x, int y, std::string_view letters, int codePage, TextColor color, int left,
                     int right);
    void DrawStringRight(int right, int y, std::string_view text, int fontType = 0, int height = 12,
                         TextColor color = kBlack, bool bold = false);
    // Draws the shadow at (x + 1, y + 1), and then the text over it.
    void DrawStringShadow(int x, int y, std::string_view text, TextColor color, TextColor shadow,
                          int fontType = 0, int height = 12);
    void DrawStringOutline(int x, int y, std::string_view text, TextColor color, TextColor outline,
                           int fontType = 0, int height = 12, bool bold = false);
    // Draws the text twice: in `color` at x, and in `colorLeft` at x - 1.
    void DrawStringBold(int x, int y, std::string_view text, TextColor color, TextColor colorLeft,
                        int fontType = 0, int height = 12);
    // Draws a text in which "^" and six hexadecimal digits change the colour. The text begins in `color`.
    // Afterwards, `color` is the colour at the end of the text. Returns the width that was drawn.
    int DrawColoredString(int x, int y, std::string_view text, int fontType, int height, TextColor& color);
    // For tests: `listener` is called for each text that any window draws, with its position. Null removes
    // it.
    using TextListener = void (*)(const UIWindow& window, int x, int y, std::string_view text);
    static void SetTextListener(TextListener listener);
    // Draws a text in a limited width. If the text is too long, it is shortened, and a tool tip shows the
    // whole text.
    void DrawStringInWidth(int x, int y, int room, std::string_view text, TextColor color = kBlack) {
        DrawString(x, y, FitText(x, y, room, text), 0, 12, color);
    }
    // For texts that are drawn by other functions: returns the text without colour codes, shortened if it is
    // wider than `room`. In this case, a tool tip shows the whole text.
    std::string FitText(int x, int y, int room, std::string_view text, int fontType = 0, int height = 12,
                        bool bold = false);
    // Does the same as `FitText`, but keeps the colour codes for `DrawColoredString`.
    std::string FitColoredText(int x, int y, int room, std::string_view text, int fontType = 0,
                               int height = 12, bool bold = false);
    int GetTextWidth(std::string_view text, int fontType = 0, int height = 12, bool bold = false) const;
    int GetTextHeight(std::string_view text, int fontType = 0, int height = 12, bool bold = false) const;

    // Draws a framed box. A width or height of 0 stands for the size of the window.
    void DrawSysBox(int x = 0, int y = 0, int width = 0, int height = 0);
    void DrawItemSlotBack(int x, int y);
    // `itemName` is the item's id as text.
    void DrawItemIcon(int x, int y, const std::string& itemName, bool identified);
    void DrawItemWithCount(int x, int y, const std::string& itemName, bool identified, int count);
    void DrawPrice(int price, std::string_view text, int x, int y);  // The colour depends on the amount.

    // --- Drawing items (item_names.cpp)
    void DrawItemInfoIcon(int x, int y, const ItemInfo& item, bool asIdentified = false);
    // Draws an item's name and returns its width. Damaged and unidentified items are drawn in `color`, all
    // others in the colour of `ItemInfo::GetNameColor`. The name of the maker has its own colour. If the
    // maker's name isn't known yet, the window is redrawn when the server has sent it.
    int DrawItemName(int x, int y, const ItemInfo& item, TextColor color = kBlack, bool withSlots = false);
    // Draws the name on one line or, if it is too long, on two lines around `y`. If even these are too short,
    // adds "...".
    void DrawItemNameInWidth(int x, int y, int width, const ItemInfo& item, bool withSlots = false);

    // Draws one image of an actor's sprite above the window's surface, with its anchor at (x, y). It stays
    // visible until the window is redrawn, and is faded together with the window. If `palette` is null, the
    // sprite's own colours are used.
    void DrawActorSprite(float x, float y, CSprRes* sheet, const CSprClip& clip, float scale,
                         CPaletteRes* palette = nullptr);

    // --- Recording what the player does in this window. These functions do nothing unless a recording is
    // being made.
    void SaveButtonEventToReplay(int id, int value = 0, int more = 0, int last = 0);
    void SaveButtonEventToReplay(const UICommand& command);
    void SaveEditTextsToReplay();
    // Fills the text boxes with the texts that `SaveEditTextsToReplay` has recorded. `in` has to be at the
    // first text: the caller has to read the window's id and skip the four bytes after it.
    void RestoreEditTexts(ByteReader& in);
    void SaveItemEventToReplay(int x, int y, const DragRecord& drag, int windowId);
    void SaveTextEventToReplay(int value, std::string_view text);

    // --- For the window manager
    void Process();  // Calls `OnProcess` of this window and its children, if they are shown.
    // Redraws the surfaces that have changed, and draws all of them on the screen.
    void Render(int parentX, int parentY);
    // Returns the topmost window or control at this position. Converts x and y to a position in it.
    UIWindow* FindWindowAt(int& x, int& y);
    // Shows a tool tip if `FitText` has shortened the text at this position.
    void ShowFullTextToolTip(int x, int y) const;
    // Calls `OnDestroy` of this window and its descendants. Afterwards, each `UIRef` to them is null.
    void NotifyDestroyed();

protected:
    // Calls `OnCommand` of the parent, if there is one.
    void SendCommandToParent(int id, int value = 0) const;
    bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < m_width && y < m_height; }
    CDCBitmap& Surface();  // Creates the surface at the first call.

    int m_x = 0, m_y = 0, m_width = 0, m_height = 0;
    bool m_isShown = true;
    bool m_isDirty = true;
    std::uint32_t m_blitColor = 0xffffffff;

private:
    friend class UIWindowMgr;
    template <typename T>
    friend class UIRef;
    struct ActorSprite;

    // A part of an item's name. If it has a colour, it is drawn in this colour and not in that of the name.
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
    bool IsOutsideParent() const;  // Whether the window lies completely outside its parent.
    void Redraw();
    int GetAlpha() const;  // Changes gradually after `FadeTo`.

    int m_id = -1;
    int m_modalDepth;  // How many modal boxes were open when the window was created.
    int m_dragOriginX = 0, m_dragOriginY = 0;
    int m_fadeFrom = 255, m_fadeTo = 255;
    std::uint32_t m_fadeStart = 0;  // In milliseconds.
    std::uint32_t m_openedAt = 0;   // In milliseconds.
    UIWindow* m_parent = nullptr;
    UIWindow* m_owner = nullptr;
    UILayer m_layer{};
    const UIWindowRow* m_row = nullptr;  // The row from which the window was created, or null.
    bool m_isOpenedByServer = false;     // If false, the player has opened the window.
    // Null after the window was closed. `UIRef` checks this.
    std::shared_ptr<void> m_life = std::make_shared<char>();
    std::vector<std::unique_ptr<UIWindow>> m_children;
    std::unique_ptr<CDCBitmap> m_surface;  // Null until something is drawn.
    std::vector<ActorSprite> m_actorSprites;
    std::vector<ShortenedText> m_shortenedTexts;
};

// Sends a request to a window whose class is defined in a higher layer. If the window doesn't support the
// request, the result is 0 or empty. (This can't be a member function, because it would hide the `Ask` with
// which windows send requests to the mode.)
template <typename Result, typename... Args>
Result Ask(UIWindow& window, RequestTo<UIWindow, Result, Args...> request,
           std::type_identity_t<Args>... args) {
    RequestCall call(request, std::move(args)...);
    window.OnRequest(call);
    return call.ResultOf(request);
}

// Returns the bitmap with this file name (for example "유저인터페이스\btn_ok.bmp") from the selected skin,
// from the folder of the language, or from the usual folder. Returns null if it can't be loaded.
CBitmapRes* GetUIBitmap(const std::string& name);

// Returns one of the skin's colours, for texts and fills. The skin defines them as pixels of the bitmap
// "colorchip.bmp", at this column and row.
TextColor GetColorChip(int column, int row);
