#pragma once
#include <memory>

#include "core/tasks/TaskRunner.h"
#include "engine/app/PlatformServices.h"

namespace engine {

// Opens web pages in the player's browser. The game only learns one thing about a page: when it is done, it redirects
// the browser to RedirectAddress(). Only programs on this machine can reach that address.
class DesktopWebView final : public WebView {
 public:
  DesktopWebView();
  ~DesktopWebView() override;
  std::string RedirectAddress() override;  // valid until the next Destroy
  void Create(const Events& wanted, bool transparent, const std::string& userAgent) override;
  void Destroy() override;
  void Load(const std::string& url) override;
  void Evaluate(const std::string& script) override {}
  void ClearCookies() override {}
  void SetMargins(const Margins& margins) override {}
  void SetVisible(bool visible) override {}
  void SetAlertsEnabled(bool enabled) override {}
  void SetScrollbarsVisible(bool visible) override {}
  void SetTextZoom(int percent) override {}
  void GoBack() override {}
  void GoForward() override {}
  void Reload() override { Load(shownUrl); }
  bool IsInitialised() override { return exists; }
  bool CanGoBack() override { return false; }
  bool CanGoForward() override { return false; }

 private:
  struct Listener;
  static Task<> PassOn(std::weak_ptr<Listener> from, Callback<std::string> started);

  std::shared_ptr<Listener> listener;  // null if no page may redirect
  std::string shownUrl;
  bool exists = false;
};

}  // namespace engine
