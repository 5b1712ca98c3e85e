#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;
class VqxWebView;

// A dialog with a web page. Other code can react to the addresses that the page opens.
class VqxWebViewDialog final : public UIAnimationScreen {
 public:
  void Init(const std::string& url, bool blockCookies, bool clearCookies);
  // Calls `onIntercepted` for each address that matches the pattern, until the dialog closes. "*" stands for any
  // characters. Throws an Error if the pattern was already added.
  void AddLinkIntercept(const std::string& pattern, Callback<std::string> onIntercepted);
  const Ref<VqxWebView>& View() const { return webView; }

  void Close(Callback<> onComplete = {}) override;
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;

 private:
  void OnLinkClicked(const std::string& url);

  Ref<VqxWebView> webView;
  std::vector<Ref<UIButton>> closeButtons;
  OrderedMap<std::string, Callback<std::string>> linkIntercepts;

 public:
  using Authored = Fields<UIAnimationScreen, &VqxWebViewDialog::webView, &VqxWebViewDialog::closeButtons>;
};

}  // namespace lumaro
