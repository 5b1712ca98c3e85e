/*
 * Drives the web view of the platform from the life cycle of a component. Starting or enabling
 * creates the view, then a coroutine waits frame by frame until the view is initialised and loads
 * the stored address. LoadUrl can therefore come at any time: it stores its request, and Load does
 * nothing until the view is ready. While the view exists, OnUpdate fits its margins to the covered
 * rectangle, and its events come back through callbacks that log them or pass them on.
 */
#include "game/ui/web/VqxWebView.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/web/WebAddress.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static constexpr std::size_t kLongestMessage = 200;  // for messages from web pages in the log

static constexpr const char* kReportUserAgent = "window.Bridge && Bridge.call('ua=' + window.navigator.userAgent);";
static constexpr const char* kRemoveCookieBanner = R"(
var banner = document.getElementById('onetrust-consent-sdk');
if (banner) { banner.remove(); console.log('Cookie popup removed.'); } else { console.log('Cookie popup not found.'); })";

static WebView& NativeView() { return *PlatformServices::Current().webView; }

// Logs the address without its query, which can contain secret codes.
static void LogCall(const char* name, const std::string& text) {
  // Each text is cut at its first "?" or "#" before it is shortened, so messages and errors from
  // pages can end early in the log too.
  Logger::Debug(Concat(name, "[", WithoutQuery(text).substr(0, kLongestMessage), "]"));
}

void VqxWebView::OnCreated() {
  const auto onTap = [this](const Ref<UIButton>& button, void (WebView::*act)()) {
    if (button)
      button->AddListener({this, [this, act] {
                             // The listeners stay on the buttons while views come and go, so the
                             // check has to happen at the tap.
                             if (isCreated) (NativeView().*act)();
                           }});
  };
  onTap(btnBack, &WebView::GoBack);
  onTap(btnForward, &WebView::GoForward);
  onTap(btnReload, &WebView::Reload);
}

void VqxWebView::OnStarted() {
  isStarted = true;
  CreateView();
}

void VqxWebView::OnEnabled() {
  // Before OnStarted has run this does nothing, because OnStarted creates the first view itself.
  if (isStarted && !isCreated) CreateView();
}

void VqxWebView::OnDisabled() {
  // The exchange clears the flag and tests it in one step, so a view is destroyed once even if
  // this is called again.
  if (!std::exchange(isCreated, false)) return;
  isInitialised = false;
  NativeView().Destroy();
}

void VqxWebView::CreateView() {
  const auto logs = [this](const char* name) {
    return Callback<std::string>(this, [name](const std::string& text) { LogCall(name, text); });
  };
  // The cookies callback logs dots in place of its text, which keeps cookie values out of the log.
  const WebView::Events events{
      .message = logs("CallFromJS"),
      .error = logs("CallOnError"),
      .httpError = logs("CallOnHttpError"),
      .started = {this, &VqxWebView::OnPageStarted},
      .loaded = {this, &VqxWebView::OnPageLoaded},
      .hooked = logs("CallOnHooked"),
      .cookies = {this, [](const std::string&) { LogCall("CallOnCookies", "..."); }}};
  NativeView().Create(events, /*transparent=*/false, /*userAgent=*/"");
  isCreated = true;
  StartCoroutine(ShowOnceInitialised(++viewsCreated));
}

// The number ties the coroutine to its view. If view 1 is disabled and view 2 is created while
// this still waits, viewsCreated is 2, so the coroutine of view 1 ends and only that of view 2
// does the setup and loads.
Task<> VqxWebView::ShowOnceInitialised(int view) {
  while (isCreated && view == viewsCreated && !NativeView().IsInitialised()) co_await NextFrame();
  if (!isCreated || view != viewsCreated) co_return;
  isInitialised = true;
  NativeView().SetAlertsEnabled(true);
  NativeView().SetScrollbarsVisible(true);
  NativeView().SetTextZoom(100);
  NativeView().SetVisible(true);
  Load();
}

void VqxWebView::LoadUrl(const std::string& address, bool blocksCookies, bool clearsCookies) {
  url = address;
  blockCookies = blocksCookies;
  clearCookies = clearsCookies;
  Load();
}

void VqxWebView::Load() {
  if (!isInitialised || url.empty()) return;
  if (url != "about:blank" && !IsSafeWebAddress(url))
    return Logger::WarnCh("UI", "This page is not loaded, because its address is not safe:", WithoutQuery(url));
  // The flag is kept with the address, so the cookies are also cleared when a new view loads the
  // same address again.
  if (clearCookies) NativeView().ClearCookies();
  std::string address;
  // Only spaces are replaced. Codes that are already there stay as they are: "a b%20c" becomes
  // "a%20b%20c".
  for (const char letter : url) address += letter == ' ' ? "%20" : std::string(1, letter);
  NativeView().Load(address);
}

void VqxWebView::OnPageStarted(const std::string& started) {
  LogCall("CallOnStarted", started);
  onLinkClicked.Dispatch(started);
}

void VqxWebView::OnPageLoaded(const std::string& loaded) {
  LogCall("CallOnLoaded", loaded);
  // A load event can be handled after OnDisabled; then no script may run, because the view is
  // destroyed.
  if (!isCreated) return;
  NativeView().Evaluate(kReportUserAgent);
  if (blockCookies) NativeView().Evaluate(kRemoveCookieBanner);
}

void VqxWebView::OnUpdate() {
  if (btnBack) btnBack->SetInteractable(isCreated && NativeView().CanGoBack());
  if (btnForward) btnForward->SetInteractable(isCreated && NativeView().CanGoForward());
  if (isCreated && gameCanvas) UpdateMargins();
}

void VqxWebView::UpdateMargins() {
  const RectTransform* covered = content ? content.get() : GetComponent<RectTransform>();
  if (!covered) return;
  const auto corners = covered->WorldCorners();
  const Camera& camera = *gameCanvas->UICamera();
  // Corners 0 and 2 are the lower left and the upper right one. Screen points count from the
  // bottom, so the top margin is the height minus high.y: on a screen 1000 high, 900 gives a
  // margin of 100.
  const Vec3 low = camera.WorldToScreenPoint(corners[0]), high = camera.WorldToScreenPoint(corners[2]);
  // Rounds halves to the nearest even number.
  const auto pixels = [](float distance) { return static_cast<int>(std::nearbyint(distance)); };
  NativeView().SetMargins(
      {.left = pixels(low.x),
       .top = pixels(static_cast<float>(Screen::Height()) - high.y),
       .right = pixels(static_cast<float>(Screen::Width()) - high.x),
       .bottom = pixels(low.y)});
}

}  // namespace lumaro
