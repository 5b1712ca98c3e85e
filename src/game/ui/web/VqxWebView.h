#pragma once
#include "engine/platform/PlatformServices.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

class GameCanvas;
class UIButton;

// Shows a web page over a rectangle of the screen, in the device's own web view. That view exists only while this
// component is enabled; enabling it again loads the last address.
// Only pages over https, or from this machine, are loaded. Addresses are logged without their query.
class VqxWebView final : public Component {
 public:
  Signal<std::string> onLinkClicked;  // each address that a page begins to load

  bool IsCreatedAndActive() const { return isCreated; }
  void LoadUrl(const std::string& address, bool blocksCookies, bool clearsCookies);

  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

 private:
  void CreateView();
  Task<> ShowOnceInitialised(int view);
  void Load();
  void OnPageStarted(const std::string& url);
  void OnPageLoaded(const std::string& url);
  void UpdateMargins();

  Inject<GameCanvas> gameCanvas{optional};
  Ref<UIButton> btnBack, btnForward, btnReload;  // each may be missing
  Ref<RectTransform> content;                    // that the page covers; none: all of this object
  std::string url;
  bool blockCookies = false, clearCookies = false;
  bool isStarted = false, isCreated = false, isInitialised = false;
  int viewsCreated = 0;

 public:
  using Authored =
      Fields<Component, &VqxWebView::btnBack, &VqxWebView::btnForward, &VqxWebView::btnReload, &VqxWebView::content>;
};

}  // namespace lumaro
