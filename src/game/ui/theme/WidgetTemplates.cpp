/*
 * Builds the JSON texts of the widgets, each paired with the name under which others refer to it.
 * A text describes an object with its components and children; "use" starts from another template,
 * "set" changes fields that came with it, and paths with "@" count from the template's root, even
 * inside a nested child. MakeAll joins the text styles, the widgets and the pages into one list,
 * which WidgetTemplates keeps after its first call. The names and paths are plain text that the
 * C++ compiler does not check, so renaming a part means searching for its name here.
 */
#include "game/ui/theme/WidgetTemplates.h"

#include "game/ui/theme/Theme.h"

namespace lumaro {

namespace {

// Texts: one for each place in the type scale.
std::string TextOf(TextRole role) {
  // Hero, Title and Body wrap from the start. The other nine roles stay on one line unless a user
  // of the template sets "wraps", as the detail of a toast does, or code such as FittedLine turns
  // it on. The value is written out as a word because JSON spells a boolean only as true or false.
  const bool wraps = role == TextRole::Hero || role == TextRole::Title || role == TextRole::Body;
  return Concat(R"({"rect": {}, "components": [{"type": "SwayText", "fields": {"catchesTouches": false, "wraps": )", wraps ? "true" : "false",
                R"(}}, {"type": "Words", "fields": {"role": ")", EnumName(role), R"("}}]})");
}

// A sign and a text side by side, on paper that can be pressed.
std::string ButtonOf(const char* kind, float height, const char* text, float signSize, float sides, const char* between = "") {
  // The height is also the least width, so a button with little or no text is still at least
  // square: RoundButton has sides of 0 and is no smaller than 132 by 132. The text argument is a
  // template's name without "widgets/". What goes in between is pasted after the comma behind the
  // sign, so it must end with a comma of its own, as kOldPrice does. The names Sign and Text are
  // used by the Face and by templates built on the button, such as PriceButton.
  return Concat(R"({"rect": {"sizeDelta": [360, )", height, R"(]}, "components": [
    {"type": "Surface", "fields": {"kind": "Raised"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 24, "padding": {"left": )", sides, R"(, "right": )", sides, R"(}}},
    {"type": "LayoutElement", "fields": {"minHeight": )", height, R"(, "preferredHeight": )", height, R"(, "minWidth": )", height, R"(}},
    {"type": "UIInteractionComponent"}, {"type": "UIButton", "fields": {"inputComponent": "@."}}, {"type": "PressLook", "fields": {"kind": ")", kind, R"("}}, {"type": "AudioButton"},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Sign"}}],
  "children": [
    {"name": "Sign", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": )", signSize, R"(}}]},)", between, R"(
    {"name": "Text", "use": "widgets/)", text, R"("}]})");
}

// Chips differ only in their sign and its ink. The plain Chip passes None, for which the icon
// stays in place but draws nothing, so that LockChip can set a sign on it later. The height of 88
// is that of space::kChip, written out three times here, so a change must reach all of these
// places.
std::string ChipOf(const char* sign, const char* ink) {
  return Concat(R"({"rect": {"sizeDelta": [200, 88]}, "components": [
    {"type": "Surface", "fields": {"kind": "Chip"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 14, "padding": {"left": 30, "right": 30}}},
    {"type": "LayoutElement", "fields": {"minHeight": 88, "preferredHeight": 88}},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Sign", "sign": ")", sign, R"(", "ink": ")", ink, R"("}}],
  "children": [
    {"name": "Sign", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": 43}}]},
    {"name": "Text", "use": "widgets/SmallText"}]})");
}

// The disc is pasted behind a finished component, so it is either empty or begins with a comma.
// Toast passes a lamp and a dark sign on it; TroubleToast passes nothing and shows its sign right
// on the paper. Texts takes the width that is left: 916 less 80 of padding, 76 for the disc and 24
// of spacing makes 736. Only a least height is given, because the detail wraps and may need
// several lines.
std::string ToastOf(const char* disc, const char* sign, const char* ink) {
  return Concat(R"({"rect": {"sizeDelta": [916, 132]}, "components": [
    {"type": "Surface", "fields": {"kind": "Raised", "radius": 36, "catchesTouches": false}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24, "padding": {"left": 40, "right": 40, "top": 28, "bottom": 28}}},
    {"type": "LayoutElement", "fields": {"minHeight": 132}}, {"type": "Entrance", "fields": {"kind": "Toast"}},
    {"type": "Face", "fields": {"textLabel": "@Texts/Text", "detailLabel": "@Texts/Detail", "icon": "@Disc/Sign", "sign": ")", sign, R"(", "ink": ")", ink, R"("}}],
  "children": [
    {"name": "Disc", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"minWidth": 76, "preferredWidth": 76, "preferredHeight": 76}})", disc, R"(],
     "children": [{"name": "Sign", "rect": {"sizeDelta": [52, 52]}, "components": [{"type": "Icon", "fields": {"catchesTouches": false}}]}]},
    {"name": "Texts", "rect": {}, "components": [
      {"type": "VerticalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 32, "expandWidth": true, "padding": {"top": 12, "bottom": 12}}},
      {"type": "LayoutElement", "fields": {"minWidth": 0, "flexibleWidth": 1}}],
     "children": [
      {"name": "Text", "use": "widgets/LabelText", "set": {"SwayText": {"overflow": "Ellipsis"}}},
      {"name": "Detail", "use": "widgets/SmallText", "set": {"SwayText": {"wraps": true}, "Words": {"ink": "Soft"}}}]}]})");
}

// A price that was higher, struck out, and how much is saved, over the button's corner.
constexpr const char* kOldPrice = R"(
    {"name": "Old", "use": "widgets/LabelText", "components": [{"type": "CanvasGroup", "fields": {"alpha": 0.55}}], "children": [
      {"name": "Line", "rect": {"anchorMin": [0, 0.5], "anchorMax": [1, 0.5], "sizeDelta": [8, 10]}, "components": [{"type": "StrikeLine", "fields": {"catchesTouches": false}}]}]},
    {"name": "Saving", "use": "widgets/GoodBadge", "rect": {"anchorMin": [1, 1], "anchorMax": [1, 1], "pivot": [1, 1], "anchoredPosition": [14, 22, 0]},
     "set": {"LayoutElement": {"ignoreLayout": true}}, "components": [{"type": "ContentSizeFitter", "fields": {"horizontalFit": "PreferredSize"}}]},)";
// Builds on the button that has kOldPrice between its sign and its text; only there do the parts
// Old and Saving exist, so the paths here depend on the names given there. The old price is the
// detail label of the Face, and the badge of Price is the part that tells the saving. UIButton and
// CostElement refer to the CurrencyElement by "@." because it sits on the button itself.
constexpr const char* kPrice = R"({"use": "widgets/ButtonWithOldPrice", "set": {"Face": {"sign": "Coin", "detailLabel": "@Old"}, "UIButton": {"currencyElement": "@."}},
    "components": [{"type": "Price", "fields": {"badge": "@Saving"}}, {"type": "CurrencyElement", "fields": {"icon": "@Sign", "dontOverrideColour": true}},
      {"type": "CostElement", "fields": {"currencyElement": "@."}}]})";
// Adds two components to the coin chip and keeps its look. Sign and Text are the parts that ChipOf
// names. Cost is made from this chip in turn, so it gets both components as well.
constexpr const char* kCostChip = R"({"use": "widgets/CoinChip", "components": [{"type": "CurrencyElement", "fields": {"icon": "@Sign"}},
    {"type": "CostElement", "fields": {"currencyElement": "@.", "currencyText": "@Text"}}]})";

// A chip without its paper.
std::string Bare(const char* chip, const char* parts = "") {
  // Takes away the paper, the padding at the sides and the catching of touches, and lowers the
  // height from 88 to 56. What the chip had besides stays: TimeLeftText still carries the TimeLeft
  // and TimeElement components of TimeLeftChip. The parts go inside the array of children,
  // separated by commas but with none at the end; without parts the array is empty, which is
  // valid.
  return Concat(R"({"use": "widgets/)", chip, R"(", "set": {"Surface": {"kind": "None", "catchesTouches": false},
    "HorizontalLayoutGroup": {"padding": {"left": 0, "right": 0}}, "LayoutElement": {"minHeight": 56, "preferredHeight": 56}}, "children": [)", parts, "]}");
}
// An entry with "at" changes a child that the used template already has, while one with "name"
// adds a child. The sign grows from 43 to 56, which is just the height of a bare chip, and the
// text goes from the Small role to Label.
constexpr const char* kLargerParts = R"({"at": "Sign", "set": {"Icon": {"size": 56}}}, {"at": "Text", "set": {"Words": {"role": "Label"}}})";

// On the upper right corner of what it is put into.
constexpr const char* kRooster = R"({"rect": {"anchorMin": [1, 1], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
    {"type": "LayoutElement", "fields": {"ignoreLayout": true}}, {"type": "Rooster", "fields": {"badge": "@Badge"}}],
  "children": [{"name": "Badge", "use": "widgets/Badge", "active": false, "rect": {"pivot": [1, 1], "anchoredPosition": [14, 18, 0]},
    "components": [{"type": "ContentSizeFitter", "fields": {"horizontalFit": "PreferredSize"}}]}]})";

// The padding leaves 28 of the 60 units for the text. A wider text makes the badge ask for more
// width, but it grows only where something acts on that: a layout around it, or the
// ContentSizeFitter that kRooster and kOldPrice add. GoodBadge and SmallBadge are made from this
// one, so they follow its changes except in the fields they set themselves.
constexpr const char* kBadge = R"({"rect": {"sizeDelta": [60, 60]}, "components": [
    {"type": "Surface", "fields": {"kind": "Badge", "catchesTouches": false}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "padding": {"left": 16, "right": 16}}},
    {"type": "LayoutElement", "fields": {"minWidth": 60, "minHeight": 60, "preferredHeight": 60}},
    {"type": "Face", "fields": {"textLabel": "@Text"}}],
  "children": [{"name": "Text", "use": "widgets/BadgeText", "set": {"Words": {"ink": "Dark"}}}]})";

// There is no Face on the disc, so that its user can decide who controls the sign: the dialog
// reaches it from its own root, and Medal adds a Face to the disc itself. The icon fills its
// rectangle of 96 units, half the width of the disc.
constexpr const char* kLampDisc = R"({"rect": {"sizeDelta": [192, 192]}, "components": [{"type": "Surface", "fields": {"kind": "Lamp", "catchesTouches": false}}],
  "children": [{"name": "Sign", "rect": {"sizeDelta": [96, 96]}, "components": [{"type": "Icon", "fields": {"catchesTouches": false}}]}]})";

// An empty card that stacks what is put into it, each part as wide as the padding allows: 836 of
// 916 units. It has no ContentSizeFitter, so the height of 400 does not follow the content by
// itself; a layout around the sheet or its user has to set it.
constexpr const char* kSheet = R"({"rect": {"sizeDelta": [916, 400]}, "components": [
    {"type": "Surface", "fields": {"kind": "Sheet"}},
    {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 40, "expandWidth": true,
      "padding": {"left": 40, "right": 40, "top": 64, "bottom": 64}}}]})";

// The lamp on the upper edge, a question, what it means, then whatever the dialog is about and its buttons.
std::string Dialog() {
  // The medal ignores the layout and hangs on the middle of the sheet's upper edge. With its pivot
  // in the centre, 96 of its 192 units reach into the sheet, and the top padding of 150 leaves 54
  // between it and the title. The sheet's 144 units less than the full width are the margin of 72
  // on both sides. Its height of 600 is only a start, as the ContentSizeFitter takes it from the
  // content. Content and Buttons are empty places to fill, and stay apart so that the buttons come
  // last.
  return Concat(R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "CanvasGroup"},
    {"type": "Surface", "fields": {"kind": "Dimmer"}}, {"type": "DialogShade"},
    {"type": "Face", "fields": {"textLabel": "@Sheet/Title", "detailLabel": "@Sheet/Detail", "icon": "@Sheet/Medal/Sign", "ink": "Dark"}}],
  "children": [)", ComeAndGo(), R"(, {"name": "Sheet", "rect": {"anchorMin": [0, 0.5], "anchorMax": [1, 0.5], "sizeDelta": [-144, 600]}, "components": [
      {"type": "Surface", "fields": {"kind": "Sheet"}}, {"type": "PageFrame", "fields": {"margin": 72}}, {"type": "Entrance", "fields": {"kind": "Dialog"}},
      {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 44, "expandWidth": true,
        "padding": {"left": 56, "right": 56, "top": 150, "bottom": 56}}},
      {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}],
    "children": [
      {"name": "Medal", "use": "widgets/LampDisc", "rect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1]},
       "components": [{"type": "LayoutElement", "fields": {"ignoreLayout": true}}]},
      {"name": "Title", "use": "widgets/TitleText", "set": {"SwayText": {"alignment": "Center"}}},
      {"name": "Detail", "use": "widgets/BodyText", "set": {"SwayText": {"alignment": "Center"}, "Words": {"ink": "Soft"}}},
      {"name": "Content", "rect": {}, "components": [{"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 24}}]},
      {"name": "Buttons", "rect": {}, "components": [{"type": "VerticalLayoutGroup", "fields": {"spacing": 28, "expandWidth": true}}]}]}]})");
}

// Texts may shrink to nothing and takes the spare width, so anything added to the right of it
// keeps its place and long texts end in an ellipsis. Alone it gets 836 units. The row has no
// button of its own and does not react to a press; a row that should do so needs the parts that
// kSongRow has.
constexpr const char* kRow = R"({"rect": {"sizeDelta": [916, 176]}, "components": [
    {"type": "Surface", "fields": {"kind": "Row"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24, "padding": {"left": 40, "right": 40}}},
    {"type": "LayoutElement", "fields": {"minHeight": 176, "preferredHeight": 176}},
    {"type": "Face", "fields": {"textLabel": "@Texts/Text", "detailLabel": "@Texts/Detail"}}],
  "children": [{"name": "Texts", "rect": {}, "components": [
      {"type": "VerticalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 30, "expandWidth": true}},
      {"type": "LayoutElement", "fields": {"minWidth": 0, "flexibleWidth": 1}}],
    "children": [
      {"name": "Text", "use": "widgets/LabelText", "set": {"SwayText": {"overflow": "Ellipsis"}}},
      {"name": "Detail", "use": "widgets/SmallText", "set": {"SwayText": {"overflow": "Ellipsis"}, "Words": {"ink": "Soft"}}}]}]})";

// The fields of SongRow list the parts by path, so a part that is moved or renamed must be changed
// there too. Grade, New and Lock are all built, though a row is meant to show one of them at the
// right; choosing is left to SongRow. Texts gets the rest of the width: 692 units beside the
// cover, and 572 when the grade with its 96 and another gap of 24 is there. The cover of 136
// leaves 20 above and below it in the row.
constexpr const char* kSongRow = R"({"rect": {"sizeDelta": [916, 176]}, "components": [
    {"type": "Surface", "fields": {"kind": "Row"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24, "padding": {"left": 24, "right": 40}}},
    {"type": "LayoutElement", "fields": {"minHeight": 176, "preferredHeight": 176}}, {"type": "UIInteractionComponent"}, {"type": "UIButton", "fields": {"inputComponent": "@."}},
    {"type": "PressLook", "fields": {"kind": "Row"}}, {"type": "Face", "fields": {"textLabel": "@Texts/Text", "detailLabel": "@Texts/Small/Detail"}},
    {"type": "SongRow", "fields": {"surface": "@.", "art": "@Art", "bars": "@Texts/Small/Level", "rings": "@Grade", "news": "@New", "lock": "@Lock", "detail": "@Texts/Small/Detail"}}],
  "children": [
    {"name": "Art", "rect": {}, "components": [{"type": "Cover", "fields": {"catchesTouches": false}},
      {"type": "LayoutElement", "fields": {"minWidth": 136, "preferredWidth": 136, "preferredHeight": 136}}]},
    {"name": "Texts", "rect": {}, "components": [
      {"type": "VerticalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 30, "expandWidth": true}},
      {"type": "LayoutElement", "fields": {"minWidth": 0, "flexibleWidth": 1}}],
     "children": [
      {"name": "Text", "use": "widgets/LabelText", "set": {"SwayText": {"overflow": "Ellipsis"}}},
      {"name": "Small", "rect": {}, "components": [{"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 18}}], "children": [
        {"name": "Level", "use": "widgets/Level"},
        {"name": "Detail", "use": "widgets/SmallText", "set": {"SwayText": {"overflow": "Ellipsis"}, "Words": {"ink": "Soft"}}}]}]},
    {"name": "Grade", "use": "widgets/Grade"},
    {"name": "New", "use": "widgets/Badge", "set": {"Face": {"text": "New", "textKey": "badge-new"}}},
    {"name": "Lock", "use": "widgets/LockChip"}]})";

// The knob of 56 leaves 14 units above and below it in the groove of 84. With the same margin at
// the sides it can move by 64. It does not catch touches, so that a touch on it counts for the
// groove, where the Switch sits.
constexpr const char* kSwitch = R"({"rect": {"sizeDelta": [148, 84]}, "components": [
    {"type": "Surface", "fields": {"kind": "Groove"}}, {"type": "CanvasGroup"},
    {"type": "LayoutElement", "fields": {"minWidth": 148, "preferredWidth": 148, "preferredHeight": 84}},
    {"type": "Switch", "fields": {"groove": "@.", "knob": "@Knob"}}, {"type": "AudioToggle"}],
  "children": [{"name": "Knob", "rect": {"sizeDelta": [56, 56]}, "components": [{"type": "Surface", "fields": {"kind": "Knob", "catchesTouches": false}}]}]})";

// The tab has a Touchable and no Surface, because the bar below it is the paper. Tab::Apply
// colours the Words of direct children, so Text has to stay directly below the root, while the
// number inside Waiting keeps its own ink. Waiting ignores the layout, so a badge that appears
// does not push the sign aside; its upper left corner lies 16 units right of the middle and 14
// below the top.
constexpr const char* kTab = R"({"rect": {"sizeDelta": [200, 176]}, "components": [
    {"type": "Touchable"}, {"type": "UIInteractionComponent"}, {"type": "UIButton", "fields": {"inputComponent": "@."}}, {"type": "AudioButton"}, {"type": "PressLook", "fields": {"kind": "Row"}},
    {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 22}},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Sign"}}, {"type": "Tab", "fields": {"badge": "@Waiting"}}],
  "children": [
    {"name": "Sign", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": 68}}]},
    {"name": "Text", "use": "widgets/TabText"},
    {"name": "Waiting", "use": "widgets/SmallBadge", "rect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1], "pivot": [0, 1], "anchoredPosition": [16, -14, 0]},
     "set": {"LayoutElement": {"ignoreLayout": true}}}]})";

// The bottom padding of 44 leaves 176 of the 220 units, just the height of a tab. In a page's
// Frame the flexible height of 0 keeps the bar at its size, while Page, with 1, takes what is
// left. The tabs share the width between them.
constexpr const char* kTabs = R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "sizeDelta": [0, 220]}, "components": [
    {"type": "Surface", "fields": {"kind": "Tabs"}}, {"type": "LayoutElement", "fields": {"minHeight": 220, "preferredHeight": 220, "flexibleHeight": 0}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "expandWidth": true, "expandHeight": true,
      "padding": {"left": 24, "right": 24, "bottom": 44}}}]})";

// The groove is shorter than the slider by the width of the handle. So the handle's middle can
// reach both ends of the groove, here 246 units apart, while its edges stay inside the 330. The
// parts do not catch touches; the Touchable on the root does, over the full height of 84 and not
// just the 28 of the groove.
constexpr const char* kSlider = R"({"rect": {"sizeDelta": [330, 84]}, "components": [{"type": "Touchable"},
    {"type": "LayoutElement", "fields": {"minWidth": 200, "preferredWidth": 330, "preferredHeight": 84}},
    {"type": "Slider", "fields": {"fill": "@Groove/Fill", "handle": "@Groove/Handle"}}],
  "children": [{"name": "Groove", "rect": {"anchorMin": [0, 0.5], "anchorMax": [1, 0.5], "sizeDelta": [-84, 28]}, "components": [{"type": "Surface", "fields": {"kind": "Bar", "catchesTouches": false}}],
    "children": [
      {"name": "Fill", "rect": {"anchorMin": [0, 0], "anchorMax": [0, 1], "sizeDelta": [28, 0]}, "components": [{"type": "Surface", "fields": {"kind": "LampFill", "catchesTouches": false}}]},
      {"name": "Handle", "rect": {"anchorMin": [0, 0.5], "anchorMax": [0, 0.5], "sizeDelta": [84, 84]}, "components": [{"type": "Surface", "fields": {"kind": "Lamp", "catchesTouches": false}}]}]}]})";

// The window is 40 units narrower on either side and cuts off a text that is too long. The caret
// is a child of the text, so it goes along when the text is moved. The Face writes to the hint and
// not to the typed text, so setting its text cannot overwrite what the player has entered. Radius
// 0 gives the caret square corners, where -1 would take those of its kind.
constexpr const char* kField = R"({"rect": {"sizeDelta": [916, 132]}, "components": [
    {"type": "Surface", "fields": {"kind": "Field"}}, {"type": "LayoutElement", "fields": {"minHeight": 132, "preferredHeight": 132}},
    {"type": "InputField", "fields": {"label": "@Window/Text", "placeholder": "@Window/Hint", "caret": "@Window/Text/Caret"}}, {"type": "TypingLook"},
    {"type": "Face", "fields": {"textLabel": "@Window/Hint"}}],
  "children": [{"name": "Window", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-80, 0]}, "components": [{"type": "RectMask"}], "children": [
    {"name": "Hint", "use": "widgets/LabelText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "set": {"Words": {"ink": "Faint"}}},
    {"name": "Text", "use": "widgets/LabelText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "children": [
      {"name": "Caret", "rect": {"anchorMin": [0, 0.5], "anchorMax": [0, 0.5], "sizeDelta": [5, 56]}, "components": [{"type": "Surface", "fields": {"kind": "LampFill", "radius": 0, "catchesTouches": false}}]}]}]}]})";

// The text leaves 40 units free at the left and 120 at the right, where the sign takes up 44 and
// ends 40 before the edge. The list opens 12 units below the field. Its view is 588 high, which
// shows five rows of 112 and a quarter of the next. List and Row both start inactive; Row stands
// beside the list and not in it, so Rows has no children at first and the Dropdown gets the row by
// its own path.
constexpr const char* kChoice = R"({"rect": {"sizeDelta": [500, 132]}, "components": [
    {"type": "Surface", "fields": {"kind": "Field"}}, {"type": "LayoutElement", "fields": {"minHeight": 132, "preferredHeight": 132}},
    {"type": "Dropdown", "fields": {"caption": "@Text", "list": "@List", "row": "@Row"}}],
  "children": [
    {"name": "Text", "use": "widgets/LabelText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-160, 0], "anchoredPosition": [-40, 0, 0]}, "set": {"SwayText": {"overflow": "Ellipsis"}}},
    {"name": "Sign", "rect": {"anchorMin": [1, 0.5], "anchorMax": [1, 0.5], "sizeDelta": [44, 44], "anchoredPosition": [-62, 0, 0], "rotation": [0, 0, -90]}, "components": [{"type": "Icon", "fields": {"sign": "Next", "ink": "Soft", "catchesTouches": false}}]},
    {"name": "List", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 1], "sizeDelta": [0, 620], "anchoredPosition": [0, -12, 0]}, "active": false, "components": [
        {"type": "Surface", "fields": {"kind": "Raised", "radius": 36}}, {"type": "ScrollView", "fields": {"content": "@List/View/Rows", "viewport": "@List/View", "horizontal": false}}],
     "children": [{"name": "View", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, -32]}, "components": [{"type": "RectMask"}], "children": [
       {"name": "Rows", "rect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]}, "components": [
         {"type": "VerticalLayoutGroup", "fields": {"expandWidth": true}}, {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}]}]}]},
    {"name": "Row", "rect": {"sizeDelta": [500, 112]}, "active": false, "components": [{"type": "Touchable"}, {"type": "Button"},
        {"type": "LayoutElement", "fields": {"minHeight": 112, "preferredHeight": 112}}],
     "children": [{"name": "Text", "use": "widgets/LabelText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-80, 0]}, "set": {"SwayText": {"overflow": "Ellipsis"}}}]}]})";

// The three stars are a single icon with a count of 3. The Face therefore gives them one sign and
// one ink, and how many shine depends on the icon's lit number; the others are drawn in faint
// chalk. The least width and height are both 560, so that a layout short of space does not squash
// the disc.
constexpr const char* kScoreDisc = R"({"rect": {"sizeDelta": [560, 560]}, "components": [
    {"type": "Dial", "fields": {"sweep": 0.794, "catchesTouches": false}}, {"type": "LayoutElement", "fields": {"minWidth": 560, "minHeight": 560}},
    {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 44}},
    {"type": "Face", "fields": {"textLabel": "@Number", "detailLabel": "@Note", "icon": "@Stars", "sign": "Star", "ink": "Lamp"}}],
  "children": [
    {"name": "Stars", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": 56, "count": 3}}]},
    {"name": "Number", "use": "widgets/BigText", "set": {"Words": {"counts": true}}},
    {"name": "Note", "use": "widgets/SmallText", "set": {"Words": {"ink": "Good"}}}]})";

// The pips, the text and the number have fixed widths, so in rows below each other the bars begin
// and end at the same places. Of the 820 units they take 76, 230 and 96, and three gaps take 72,
// which leaves 346 for the bar. The pips do not rise: all four have the full height, and only
// their number tells the kinds apart.
constexpr const char* kJudgement = R"({"rect": {"sizeDelta": [820, 36]}, "components": [
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24}},
    {"type": "Face", "fields": {"textLabel": "@Text"}}, {"type": "JudgementRow", "fields": {"pips": "@Pips", "bar": "@Bar", "number": "@Number"}}],
  "children": [
    {"name": "Pips", "rect": {}, "components": [{"type": "LevelBars", "fields": {"count": 4, "rising": false, "catchesTouches": false}},
      {"type": "LayoutElement", "fields": {"minWidth": 76, "preferredWidth": 76, "preferredHeight": 36}}]},
    {"name": "Text", "use": "widgets/LabelText", "components": [{"type": "LayoutElement", "fields": {"minWidth": 230, "preferredWidth": 230}}]},
    {"name": "Bar", "use": "widgets/Progress", "set": {"LayoutElement": {"preferredHeight": 16}}},
    {"name": "Number", "use": "widgets/LabelText", "set": {"SwayText": {"alignment": "Right"}}, "components": [{"type": "LayoutElement", "fields": {"minWidth": 96, "preferredWidth": 96}}]}]})";

// Puts the whole list together by value; it is called once, from WidgetTemplates.
std::vector<std::pair<std::string, std::string>> MakeAll() {
  std::vector<std::pair<std::string, std::string>> all;
  // The name is the role with Text behind it: Label becomes LabelText, which is what ButtonOf gets
  // and what many templates use. Renaming a role therefore breaks these uses, and a new role has
  // no template until it is added here.
  for (TextRole role : {TextRole::Name, TextRole::Hero, TextRole::Score, TextRole::Title, TextRole::Head, TextRole::Big, TextRole::Label, TextRole::Body,
                        TextRole::Small, TextRole::Badge, TextRole::TinyBadge, TextRole::Tab})
    all.emplace_back(Concat(EnumName(role), "Text"), TextOf(role));
  // The entries do not stand in the order of their use: ButtonWithOldPrice names GoodBadge, which
  // comes further down. Whatever reads the list must not expect a used template to come before its
  // user. Variants hold only their differences, so a change to Chip also reaches LockChip and
  // FilterChip, and one to Badge reaches both other badges.
  all.insert(all.end(), {
      {"MainButton", ButtonOf("Lit", space::kMainButton, "BigText", 86, space::kBroad)},
      {"LitButton", ButtonOf("Lit", space::kTouch, "LabelText", 58, space::kWide)},
      {"PaperButton", ButtonOf("Paper", space::kTouch, "LabelText", 58, space::kWide)},
      {"QuietButton", ButtonOf("Quiet", space::kTouch, "LabelText", 58, space::kWide)},
      {"DestructiveButton", ButtonOf("Destructive", space::kTouch, "LabelText", 58, space::kWide)},
      {"RoundButton", ButtonOf("Paper", space::kTouch, "LabelText", 60, 0)},
      {"QuietRoundButton", ButtonOf("Quiet", space::kTouch, "LabelText", 60, 0)},
      {"Chip", ChipOf("None", "Chalk")},
      {"CoinChip", ChipOf("Coin", "Lamp")},
      {"GemChip", ChipOf("Gem", "Moon")},
      {"StarChip", ChipOf("Star", "Core")},
      {"SeasonChip", ChipOf("Flag", "Good")},
      {"TimeChip", ChipOf("Clock", "Chalk")},
      {"LockChip", R"({"use": "widgets/Chip", "set": {"Surface": {"kind": "None"}, "Face": {"sign": "Lock"}}})"},
      {"FilterChip", R"({"use": "widgets/Chip", "components": [{"type": "FilterChip"}]})"},
      {"TimeLeftChip", R"({"use": "widgets/TimeChip", "components": [{"type": "TimeLeft"}, {"type": "TimeElement"}]})"},
      {"TimeLeftText", Bare("TimeLeftChip")},
      {"StarCount", Bare("StarChip")},
      {"CostChip", kCostChip},
      {"Cost", Bare("CostChip", kLargerParts)},
      {"ButtonWithOldPrice", ButtonOf("Lit", space::kTouch, "LabelText", 58, space::kWide, kOldPrice)},
      {"PriceButton", kPrice},
      {"Rooster", kRooster},
      {"Badge", kBadge},
      {"GoodBadge", R"({"use": "widgets/Badge", "set": {"Surface": {"kind": "GoodBadge"}}})"},
      {"SmallBadge", R"({"use": "widgets/Badge", "rect": {"sizeDelta": [44, 44]}, "set": {"LayoutElement": {"minWidth": 44, "minHeight": 44, "preferredHeight": 44},
        "HorizontalLayoutGroup": {"padding": {"left": 10, "right": 10}}}, "children": [{"at": "Text", "set": {"Words": {"role": "TinyBadge"}}}]})"},
      {"LampDisc", kLampDisc},
      {"Medal", R"({"use": "widgets/LampDisc", "components": [{"type": "Face", "fields": {"icon": "@Sign", "ink": "Dark"}}]})"},
      {"Grade", R"({"rect": {"sizeDelta": [96, 96]}, "components": [{"type": "GradeRings", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"minWidth": 96, "preferredWidth": 96, "preferredHeight": 96}}]})"},
      {"Level", R"({"rect": {"sizeDelta": [44, 34]}, "components": [{"type": "LevelBars", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"minWidth": 44, "preferredWidth": 44, "preferredHeight": 34}}]})"},
      {"Progress", R"({"rect": {"sizeDelta": [916, 28]}, "components": [{"type": "ProgressBar", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"preferredHeight": 28, "flexibleWidth": 1}}]})"},
      {"Ground", R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "Surface", "fields": {"kind": "Ground"}}]})"},
      {"Sheet", kSheet},
      {"Dialog", Dialog()},
      {"Row", kRow},
      {"SongRow", kSongRow},
      {"Switch", kSwitch},
      {"Slider", kSlider},
      {"Field", kField},
      {"Choice", kChoice},
      {"ScoreDisc", kScoreDisc},
      {"Judgement", kJudgement},
      {"Divider", R"({"rect": {"sizeDelta": [820, 3]}, "components": [{"type": "Surface", "fields": {"kind": "Divider", "catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"preferredHeight": 3, "flexibleWidth": 1}}]})"},
      {"Avatar", R"({"rect": {"sizeDelta": [112, 112]}, "components": [{"type": "Cover", "fields": {"radius": 56}},
        {"type": "LayoutElement", "fields": {"minWidth": 112, "preferredWidth": 112, "preferredHeight": 112}}]})"},
      {"Art", R"({"rect": {"sizeDelta": [260, 260]}, "components": [{"type": "Cover", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"minWidth": 260, "preferredWidth": 260, "preferredHeight": 260}}]})"},
      {"Tab", kTab},
      {"Tabs", kTabs},
      {"Toast", ToastOf(R"(, {"type": "Surface", "fields": {"kind": "PressedLamp", "catchesTouches": false}})", "Check", "Dark")},
      {"TroubleToast", ToastOf("", "Close", "Bad")}});
  // The pages are copied behind the widgets, so both share one set of names. Nothing here notices
  // a name that is in both lists, so a new widget must not be called List, Line, Column or Gap,
  // for example.
  all.insert(all.end(), PageTemplates().begin(), PageTemplates().end());
  return all;
}

}  // namespace

// The first call builds everything, including the static list of the pages; later calls return the
// same list. The reference and the strings stay valid until the program ends, and nobody can
// change them through it.
const std::vector<std::pair<std::string, std::string>>& WidgetTemplates() {
  static const std::vector<std::pair<std::string, std::string>> all = MakeAll();
  return all;
}

}  // namespace lumaro
