/*
 * Plays one visit to a web page through the real dialog, with a scripted web view in place of that
 * of the device. The test fires the page events by hand and reads back what the component asked
 * the view to do. Its steps build on each other: the intercepted address closes the dialog, and
 * the last part opens the same dialog again.
 */
#include "engine/app/ScriptedServices.h"
#include "engine/render/Screen.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/web/VqxWebViewDialog.h"

namespace lumaro {

namespace {

TEST_F(GameTest, AWebPageLiesInItsPlaceUntilTheDialogCloses) {
  // This has to happen before the dialog is requested, because the component asks PlatformServices
  // for the view at every call.
  PlatformServices::Current().webView = std::make_unique<ScriptedWebView>();
  auto& web = *As<ScriptedWebView>(PlatformServices::Current().webView.get());
  Ref<VqxWebViewDialog> dialog;
  Ask<ScreenManager>().RequestScreen<VqxWebViewDialog>(
      {&Ask<ScreenManager>(), [&](VqxWebViewDialog* loaded) { dialog = loaded; }});
  ASSERT_TRUE(Until([&] { return bool(dialog); }));
  std::vector<std::string> intercepted;
  const auto listen = [&] {
    dialog->AddLinkIntercept("https://a.b/done*", {dialog, [&](const std::string& url) {
                                                     intercepted.push_back(url);
                                                     dialog->Close();
                                                   }});
  };
  dialog->Init("https://a.b/some page", /*blockCookies=*/true, /*clearCookies=*/false);
  listen();
  // The second call uses the same pattern and throws, while the first callback stays registered.
  EXPECT_THROW(listen(), Error);
  dialog->Enter();
  Wait(2);
  EXPECT_EQ(web.loaded, std::vector<std::string>{"https://a.b/some%20page"});
  EXPECT_TRUE(web.visible);
  EXPECT_GT(web.margins.top, 0);
  EXPECT_GT(web.margins.bottom, 0);
  // Both margins together take less than half of the height, so the page gets more than half.
  EXPECT_LT(web.margins.top + web.margins.bottom, Screen::Height() / 2);

  web.events.loaded("https://a.b/some%20page");
  // The scripted view lists scripts together with addresses. The banner script is the last one
  // because it runs after the report of the user agent.
  EXPECT_NE(web.loaded.back().find("onetrust-consent-sdk"), std::string::npos);
  web.canGoBack = true;
  // OnUpdate reads canGoBack, so a frame must pass before the button accepts the tap.
  Wait(0.1f);
  Tap("Steps/Back");
  EXPECT_EQ(web.loaded.back(), "back");

  web.events.started("https://a.b/other");
  web.events.started("https://a.b/done?code=1");
  // The first address does not match. The second arrives with its query, which is only cut off for
  // the log.
  EXPECT_EQ(intercepted, std::vector<std::string>{"https://a.b/done?code=1"});
  // The callback closes the dialog during the event, so the blank page is already loaded here,
  // before any waiting.
  EXPECT_EQ(web.loaded.back(), "about:blank");
  Wait(1);
  EXPECT_FALSE(web.exists);

  dialog->Init("http://a.b/not-safe", /*blockCookies=*/false, /*clearCookies=*/false);
  dialog->Enter();
  Wait(2);
  // The refused address adds no entry, so the blank page from closing is still the last one.
  EXPECT_EQ(web.loaded.back(), "about:blank");
}

}  // namespace

}  // namespace lumaro
