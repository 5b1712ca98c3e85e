/*
 * Builds the JSON texts of whole screens and of the layout pieces that go onto them. Small helpers
 * each return a fragment, and PageOf puts the fragments for the background and the fades around
 * the content column. The pasted values are not escaped, so they must be plain words and numbers.
 * PageTemplates pairs each text with its name, once, on the first call.
 */
#include "game/ui/theme/Theme.h"
#include "game/ui/theme/WidgetTemplates.h"

namespace lumaro {

namespace {

// One child object with a single fade step and no comma behind it, so that callers can join
// several. The target "@." is the template's root, not this child; PageOf and Dialog both put a
// CanvasGroup there.
std::string FadeOf(const char* name, const char* direction, const Motion& motion) {
  return Concat(R"({"name": ")", name, R"(", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never", "IsIndependentUpdate": true}, "Steps": [
      {"Target": "@.", "Duration": )", motion.seconds, R"(, "actions": [{"type": "UIAnimFadeAction", "fields": {"Direction": ")", direction,
                R"(", "Ease": {"Ease": ")", EnumName(motion.ease), R"("}}}]}]}}]})");
}

// What lies behind a screen, then its content: "Frame/Page" is a column as wide as a phone. Tabs go into "Frame".
std::string PageOf(const char* behind, int sides = 48, int top = 48) {
  // The comma after the background is written only if there is one. ClearPage passes an empty
  // text, and a fixed comma would then leave two in a row, which is not valid JSON.
  return Concat(R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "CanvasGroup"}], "children": [)",
                ComeAndGo(), ", ", behind, *behind ? "," : "", R"(
    {"name": "Frame", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
        {"type": "PageFrame"}, {"type": "Entrance"}, {"type": "VerticalLayoutGroup", "fields": {"expandWidth": true}}],
     "children": [{"name": "Page", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"flexibleHeight": 1}},
        {"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 1], "spacing": 56, "expandWidth": true,
          "padding": {"left": )", sides, R"(, "right": )", sides, R"(, "top": )", top, R"(, "bottom": 56}}}]}]}]})");
}

// Returns one object or two joined by a comma, ready for the children array of PageOf. The scrim
// comes after the box because it has to lie over it.
std::string BoxOf(const char* view, bool scrim) {
  std::string box = Concat(R"({"name": "Box", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
      {"type": "Backdrop", "fields": {"view": ")", view, R"("}}]})");
  if (scrim) box += R"(, {"name": "Scrim", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [
      {"type": "Surface", "fields": {"kind": "Scrim", "catchesTouches": false}}]})";
  return box;
}

// The object is named Ground for any kind, also for the Dimmer of OverlayPage.
std::string SheetOf(const char* kind) {
  return Concat(R"({"name": "Ground", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "components": [{"type": "Surface", "fields": {"kind": ")", kind, R"("}}]})");
}

// Things side by side or below each other, as large as they want to be.
std::string GroupOf(const char* type, const char* alignment, int spacing, const char* expand) {
  // The text for expanding follows the spacing directly, so it is either empty or begins with a
  // comma, as the one for Column does.
  return Concat(R"({"rect": {}, "components": [{"type": ")", type, R"(", "fields": {"alignment": )", alignment, R"(, "spacing": )", spacing, expand,
                R"(}}, {"type": "LayoutElement", "fields": {"flexibleHeight": 0}}]})");
}

// Rows that scroll. They go into "View/Rows"; the view is wider than they are, so that their shadows can be seen.
constexpr const char* kList = R"({"rect": {"sizeDelta": [916, 1200]}, "components": [{"type": "Touchable"},
    {"type": "ScrollView", "fields": {"content": "@View/Rows", "viewport": "@View", "horizontal": false}}, {"type": "LayoutElement", "fields": {"flexibleHeight": 1}}],
  "children": [{"name": "View", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [96, 0]}, "components": [{"type": "RectMask"}], "children": [
      {"name": "Rows", "rect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "sizeDelta": [0, 0]}, "components": [
        {"type": "VerticalLayoutGroup", "fields": {"spacing": 20, "expandWidth": true, "padding": {"left": 48, "right": 48, "bottom": 160}}},
        {"type": "ContentSizeFitter", "fields": {"verticalFit": "PreferredSize"}}, {"type": "Entrance", "fields": {"kind": "Rows"}}]}]},
    {"name": "Fade", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "sizeDelta": [96, 160]}, "components": [{"type": "Surface", "fields": {"kind": "Fade", "catchesTouches": false}}]}]})";

}  // namespace

// Coming in takes 0.35 seconds and going out 0.2. Dialogs use this pair too, so a change here
// reaches them as well as the pages.
std::string ComeAndGo() { return Concat(FadeOf("ComeIn", "InFrom", Motion::kScreenIn), ", ", FadeOf("GoOut", "OutTo", Motion::kScreenOut)); }

// The list lives until the program ends, so callers may keep the reference. The c_str() pointers
// in it belong to temporaries, which is fine because PageOf copies their text before they are
// gone.
const std::vector<std::pair<std::string, std::string>>& PageTemplates() {
  static const std::vector<std::pair<std::string, std::string>> all{
      {"TitlePage", PageOf(BoxOf("Title", /*scrim=*/false).c_str())},
      {"PlacePage", PageOf(BoxOf("Place", /*scrim=*/true).c_str())},
      {"MomentPage", PageOf(BoxOf("Moment", /*scrim=*/true).c_str(), 48, /*top=*/130)},
      {"ListPage", PageOf(SheetOf("Ground").c_str())},
      {"ClearPage", PageOf("")},
      {"OverlayPage", PageOf(SheetOf("Dimmer").c_str(), 120)},
      {"List", kList},
      {"Line", GroupOf("HorizontalLayoutGroup", "[0, 0.5]", 24, "")},
      {"Column", GroupOf("VerticalLayoutGroup", "[0, 1]", 30, R"(, "expandWidth": true)")},
      {"Gap", R"({"rect": {"sizeDelta": [0, 0]}, "components": [{"type": "LayoutElement", "fields": {"flexibleWidth": 1, "flexibleHeight": 1}}]})"}};
  return all;
}

}  // namespace lumaro
