/*
 * Connects a web view with the dialog around it. Each address that a page starts to load is
 * compared with the registered patterns, and the callback of every matching pattern runs, in the
 * order of the map. Closing forgets the patterns, so they must be added again before the dialog is
 * used another time.
 */
#include "game/ui/web/VqxWebViewDialog.h"

#include "game/ui/screens/CloseButtons.h"
#include "game/ui/web/VqxWebView.h"
#include "game/ui/web/WebAddress.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void VqxWebViewDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  webView->onLinkClicked.Add(this, &VqxWebViewDialog::OnLinkClicked);
  CloseAtTap(*this, closeButtons);
}

void VqxWebViewDialog::Init(const std::string& url, bool blockCookies, bool clearCookies) {
  webView->LoadUrl(url, blockCookies, clearCookies);
}

void VqxWebViewDialog::AddLinkIntercept(const std::string& pattern, Callback<std::string> onIntercepted) {
  // Without this check, the assignment below would silently replace the earlier callback.
  if (linkIntercepts.contains(pattern)) throw InvalidOperationError("This pattern is intercepted already: " + pattern);
  linkIntercepts[pattern] = std::move(onIntercepted);
}

void VqxWebViewDialog::OnLinkClicked(const std::string& url) {
  const auto intercepts = linkIntercepts;  // a callback can close the dialog, which clears linkIntercepts
  for (const auto& [pattern, onIntercepted] : intercepts)
    if (IsMatch(url, pattern)) onIntercepted(url);
}

void VqxWebViewDialog::Close(Callback<> onComplete) {
  if (CanClose()) {
    // This also replaces the stored address, so a view that is enabled again does not bring back
    // the old page.
    webView->LoadUrl("about:blank", /*blocksCookies=*/false, /*clearsCookies=*/false);
    linkIntercepts.clear();
  }
  UIAnimationScreen::Close(std::move(onComplete));
}

}  // namespace lumaro
