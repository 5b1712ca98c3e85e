#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;
class VqxWebView;

// A web page in front of the game. Whoever opens it can listen for addresses that its pages go to.
class VqxWebViewDialog final : public UIAnimationScreen {
 public:
  void Init(const std::string& url, bool blockCookies, bool clearCookies);
  // Calls `onIntercepted` with each address that fits the pattern, until the dialog closes. "*" is any run of
  // characters. An Error for a pattern that is there already.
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
