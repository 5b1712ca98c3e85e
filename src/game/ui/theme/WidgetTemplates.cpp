#include "game/ui/theme/WidgetTemplates.h"

#include "game/ui/theme/Theme.h"

namespace lumaro {

namespace {

// Texts: one for each place in the type scale.
std::string TextOf(TextRole role) {
  const bool wraps = role == TextRole::Hero || role == TextRole::Title || role == TextRole::Body;
  return Concat(R"({"rect": {}, "components": [{"type": "SwayText", "fields": {"catchesTouches": false, "wraps": )", wraps ? "true" : "false",
                R"(}}, {"type": "Words", "fields": {"role": ")", EnumName(role), R"("}}]})");
}

// A sign and a text side by side, on paper that can be pressed.
std::string ButtonOf(const char* kind, float height, const char* text, float signSize, float sides) {
  return Concat(R"({"rect": {"sizeDelta": [360, )", height, R"(]}, "components": [
    {"type": "Surface", "fields": {"kind": "Raised"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 24, "padding": {"left": )", sides, R"(, "right": )", sides, R"(}}},
    {"type": "LayoutElement", "fields": {"minHeight": )", height, R"(, "preferredHeight": )", height, R"(, "minWidth": )", height, R"(}},
    {"type": "UIButton"}, {"type": "Button"}, {"type": "PressLook", "fields": {"kind": ")", kind, R"("}},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Sign"}}],
  "children": [
    {"name": "Sign", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": )", signSize, R"(}}]},
    {"name": "Text", "use": "widgets/)", text, R"("}]})");
}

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

std::string ToastOf(const char* disc, const char* sign, const char* ink) {
  return Concat(R"({"rect": {"sizeDelta": [916, 132]}, "components": [
    {"type": "Surface", "fields": {"kind": "Raised", "radius": 36}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24, "padding": {"left": 40, "right": 40}}},
    {"type": "LayoutElement", "fields": {"minHeight": 132, "preferredHeight": 132}}, {"type": "Entrance", "fields": {"kind": "Toast"}},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Disc/Sign", "sign": ")", sign, R"(", "ink": ")", ink, R"("}}],
  "children": [
    {"name": "Disc", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"preferredWidth": 76, "preferredHeight": 76}})", disc, R"(],
     "children": [{"name": "Sign", "rect": {"sizeDelta": [52, 52]}, "components": [{"type": "Icon", "fields": {"catchesTouches": false}}]}]},
    {"name": "Text", "use": "widgets/LabelText", "set": {"SwayText": {"overflow": "Ellipsis"}}}]})");
}

constexpr const char* kBadge = R"({"rect": {"sizeDelta": [60, 60]}, "components": [
    {"type": "Surface", "fields": {"kind": "Badge", "catchesTouches": false}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "padding": {"left": 16, "right": 16}}},
    {"type": "LayoutElement", "fields": {"minWidth": 60, "minHeight": 60, "preferredHeight": 60}},
    {"type": "Face", "fields": {"textLabel": "@Text"}}],
  "children": [{"name": "Text", "use": "widgets/BadgeText", "set": {"Words": {"ink": "Dark"}}}]})";

constexpr const char* kMedal = R"({"rect": {"sizeDelta": [192, 192]}, "components": [
    {"type": "Surface", "fields": {"kind": "Lamp", "catchesTouches": false}}, {"type": "Face", "fields": {"icon": "@Sign", "ink": "Dark"}}],
  "children": [{"name": "Sign", "rect": {"sizeDelta": [96, 96]}, "components": [{"type": "Icon", "fields": {"catchesTouches": false}}]}]})";

constexpr const char* kSheet = R"({"rect": {"sizeDelta": [916, 400]}, "components": [
    {"type": "Surface", "fields": {"kind": "Sheet"}},
    {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 40, "expandWidth": true,
      "padding": {"left": 40, "right": 40, "top": 64, "bottom": 64}}}]})";

// The lamp on the upper edge, a question, what it means, then whatever the dialog is about and its buttons.
constexpr const char* kDialog = R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
    {"type": "Surface", "fields": {"kind": "Dimmer"}},
    {"type": "Face", "fields": {"textLabel": "@Sheet/Title", "detailLabel": "@Sheet/Detail", "icon": "@Sheet/Medal/Sign", "ink": "Dark"}}],
  "children": [{"name": "Sheet", "rect": {"anchorMin": [0, 0.5], "anchorMax": [1, 0.5], "sizeDelta": [-144, 600]}, "components": [
      {"type": "Surface", "fields": {"kind": "Sheet"}}, {"type": "Entrance", "fields": {"kind": "Dialog"}},
      {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 44, "expandWidth": true,
        "padding": {"left": 56, "right": 56, "top": 150, "bottom": 56}}},
      {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}],
    "children": [
      {"name": "Medal", "use": "widgets/Medal", "rect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1]},
       "components": [{"type": "LayoutElement", "fields": {"ignoreLayout": true}}]},
      {"name": "Title", "use": "widgets/TitleText", "set": {"SwayText": {"alignment": "Center"}}},
      {"name": "Detail", "use": "widgets/BodyText", "set": {"SwayText": {"alignment": "Center"}, "Words": {"ink": "Soft"}}},
      {"name": "Content", "rect": {}, "components": [{"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 24}}]},
      {"name": "Buttons", "rect": {}, "components": [{"type": "VerticalLayoutGroup", "fields": {"spacing": 28, "expandWidth": true}}]}]}]})";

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

constexpr const char* kSongRow = R"({"rect": {"sizeDelta": [916, 176]}, "components": [
    {"type": "Surface", "fields": {"kind": "Row"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0, 0.5], "spacing": 24, "padding": {"left": 24, "right": 40}}},
    {"type": "LayoutElement", "fields": {"minHeight": 176, "preferredHeight": 176}}, {"type": "UIButton"}, {"type": "Button"},
    {"type": "Face", "fields": {"textLabel": "@Texts/Text", "detailLabel": "@Texts/Small/Detail"}},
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
    {"name": "New", "use": "widgets/Badge", "set": {"Face": {"text": "New"}}},
    {"name": "Lock", "use": "widgets/LockChip"}]})";

constexpr const char* kSwitch = R"({"rect": {"sizeDelta": [148, 84]}, "components": [
    {"type": "Surface", "fields": {"kind": "Groove"}}, {"type": "CanvasGroup"},
    {"type": "LayoutElement", "fields": {"minWidth": 148, "preferredWidth": 148, "preferredHeight": 84}},
    {"type": "Switch", "fields": {"groove": "@.", "knob": "@Knob"}}],
  "children": [{"name": "Knob", "rect": {"sizeDelta": [56, 56]}, "components": [{"type": "Surface", "fields": {"kind": "Knob", "catchesTouches": false}}]}]})";

constexpr const char* kTab = R"({"rect": {"sizeDelta": [200, 176]}, "components": [
    {"type": "Touchable"}, {"type": "UIButton"}, {"type": "Button"},
    {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "spacing": 22}},
    {"type": "Face", "fields": {"textLabel": "@Text", "icon": "@Sign"}}, {"type": "Tab"}],
  "children": [
    {"name": "Sign", "rect": {}, "components": [{"type": "Icon", "fields": {"catchesTouches": false, "size": 68}}]},
    {"name": "Text", "use": "widgets/TabText"}]})";

constexpr const char* kTabs = R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "sizeDelta": [0, 220]}, "components": [
    {"type": "Surface", "fields": {"kind": "Tabs"}},
    {"type": "HorizontalLayoutGroup", "fields": {"alignment": [0.5, 0.5], "expandWidth": true, "expandHeight": true,
      "padding": {"left": 24, "right": 24, "bottom": 44}}}]})";

std::vector<std::pair<std::string, std::string>> MakeAll() {
  std::vector<std::pair<std::string, std::string>> all;
  for (TextRole role : {TextRole::Hero, TextRole::Title, TextRole::Head, TextRole::Big, TextRole::Label, TextRole::Body, TextRole::Small, TextRole::Badge, TextRole::Tab})
    all.emplace_back(Concat(EnumName(role), "Text"), TextOf(role));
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
      {"Badge", kBadge},
      {"Medal", kMedal},
      {"Grade", R"({"rect": {"sizeDelta": [96, 96]}, "components": [{"type": "GradeRings", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"minWidth": 96, "preferredWidth": 96, "preferredHeight": 96}}]})"},
      {"Level", R"({"rect": {"sizeDelta": [44, 34]}, "components": [{"type": "LevelBars", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"minWidth": 44, "preferredWidth": 44, "preferredHeight": 34}}]})"},
      {"Progress", R"({"rect": {"sizeDelta": [916, 28]}, "components": [{"type": "ProgressBar", "fields": {"catchesTouches": false}},
        {"type": "LayoutElement", "fields": {"preferredHeight": 28, "flexibleWidth": 1}}]})"},
      {"Ground", R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "Surface", "fields": {"kind": "Ground"}}]})"},
      {"Sheet", kSheet},
      {"Dialog", kDialog},
      {"Row", kRow},
      {"SongRow", kSongRow},
      {"Switch", kSwitch},
      {"Tab", kTab},
      {"Tabs", kTabs},
      {"Toast", ToastOf(R"(, {"type": "Surface", "fields": {"kind": "PressedLamp"}})", "Check", "Dark")},
      {"TroubleToast", ToastOf("", "Close", "Bad")}});
  return all;
}

}  // namespace

const std::vector<std::pair<std::string, std::string>>& WidgetTemplates() {
  static const std::vector<std::pair<std::string, std::string>> all = MakeAll();
  return all;
}

}  // namespace lumaro
