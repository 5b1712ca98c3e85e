/*
 * Builds a help page by cutting one translated text into paragraphs and adding a widget for each.
 * Setup() adds to what is already there, so it is meant to run once per page.
 */
#include "game/frontend/options/help/HelpPage.h"

#include "engine/input/Keyboard.h"
#include "engine/ui/Gui.h"
#include "game/frontend/options/help/Chances.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/Widgets.h"
#include "game/ui/screens/CloseButtons.h"

namespace lumaro {

// The only page with values. Older versions of the game show "page-chances" without them.
static constexpr const char* kChances = "chances";

bool HelpPage::Exists(const std::string& page) { return Lang::HasTran("page-" + page); }

void HelpPage::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
}

void HelpPage::Setup(const std::string& page, bool readsBackKey) {
  readsKey = readsBackKey;
  title->SetLocalisedText(Lang::Tran(Concat("page-", page, "-title")));
  constexpr std::string_view kBetween = "\n\n", kHeading = "# ";
  SwayLangTranslator& content = SwayLang::GetTranslator(page == kChances ? "page-chances-now" : "page-" + page);
  if (page == kChances) BindChances(content);
  // The paragraphs below are views into this string, so it has to outlive the loop.
  const std::string text = content.ToString();
  for (std::string_view rest = text; !rest.empty();) {
    std::string_view paragraph = rest.substr(0, rest.find(kBetween));
    // The last paragraph has no separator after it, so the length is capped. For "A\n\nB" the
    // first round removes 3 characters and the second only the 1 that is left.
    rest.remove_prefix(std::min(rest.size(), paragraph.size() + kBetween.size()));
    const bool isHeading = paragraph.starts_with(kHeading);
    if (isHeading) paragraph.remove_prefix(kHeading.size());
    Widgets::Add(isHeading ? "HelpHeading" : "HelpText", paragraphs, paragraph);
  }
}

void HelpPage::OnUpdate() {
  if (readsKey && Keyboard::WentDown(Key::Back) && !Gui::KeepsBackKey() && CanClose()) Close();
}

}  // namespace lumaro
