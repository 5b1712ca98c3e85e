#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class SwayText;
class UIButton;

// A page of the help or of the terms, from the texts "page-<name>-title" and "page-<name>". An empty line separates two
// paragraphs. A paragraph that begins with "# " is a heading.
class HelpPage final : public UIDialog {
 public:
  static bool Exists(const std::string& page);

  // On the title screen nothing tells this page about the back key, so it reads the key itself.
  void Setup(const std::string& page, bool readsBackKey);
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Ref<SwayText> title;
  Ref<RectTransform> paragraphs;
  std::vector<Ref<UIButton>> closeButtons;
  bool readsKey = false;

 public:
  using Authored = Fields<UIDialog, &HelpPage::title, &HelpPage::paragraphs, &HelpPage::closeButtons>;
};

}  // namespace lumaro
