#pragma once
#include "engine/app/PlatformServices.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

class GameCanvas;
class UIButton;

// Shows a web page in a rectangle of the screen. It uses the web view of the device. The web view exists only while
// this component is enabled. When it is enabled again, it loads the last address.
// It only loads pages with https and pages from this device. The log contains addresses without their query.
class VqxWebView final : public Component {
 public:
  Signal<std::string> onLinkClicked;  // fired for each address that a page starts to load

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
  Ref<UIButton> btnBack, btnForward, btnReload;  // each can be null
  Ref<RectTransform> content;                    // the area of the web page; null: the whole object
  std::string url;
  bool blockCookies = false, clearCookies = false;
  bool isStarted = false, isCreated = false, isInitialised = false;
  int viewsCreated = 0;

 public:
  using Authored =
      Fields<Component, &VqxWebView::btnBack, &VqxWebView::btnForward, &VqxWebView::btnReload, &VqxWebView::content>;
};

}  // namespace lumaro
