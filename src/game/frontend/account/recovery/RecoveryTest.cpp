#include "core/logging/LogRing.h"
#include "engine/app/WebRequest.h"
#include "engine/platform/ScriptedServices.h"
#include "game/frontend/account/AccountOnlineGameForTests.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/ui/web/VqxWebViewDialog.h"

namespace lumaro {

namespace {

using Recovery = AccountTest;

TEST_F(Recovery, TheBrowserBringsAnAccountToANewDevice) {
  const std::string mine = Clide();
  server->Control(Concat("link?gkid=ilka&clide=", mine));
  Become({});
  ASSERT_NE(Clide(), mine);
  PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
  const auto& opened = As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened;
  const auto browse = [&](const std::string& url) {
    const Ref<WebRequest> page = WebRequest::Send(url);
    EXPECT_TRUE(Until([&] { return page->Done(); }));
    EXPECT_EQ(page->status, 200) << url;
    Wait(2);
  };

  OpenAccountDialog();
  Tap("Buttons/Recover", 2);
  Picture("recovery");
  Tap("Buttons/Recover", 3);
  Picture("web-view");
  ASSERT_EQ(opened.size(), 1u);
  const std::string page = opened[0];
  std::string forged = page;
  forged.replace(forged.find("state=") + 6, 4, "0000");
  browse(forged + "&name=ilka");
  EXPECT_TRUE(Shown<VqxWebViewDialog>()) << "a redirect that the game has not asked for changes nothing";

  browse(page + "&name=ilka");
  EXPECT_FALSE(Shown<VqxWebViewDialog>());
  Picture("recovered");
  const std::string token = VorlaProvider::Vorla();
  Tap("Buttons/A", 0);
  ComeHomeAgain();
  EXPECT_EQ(Clide(), mine);

  const std::string state = page.substr(page.find("state=") + 6, 36);
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(10000))
    for (const std::string& secret : {token, VorlaProvider::Vorla(), mine, state, std::string("code=")})
      EXPECT_EQ(line.message.find(secret), std::string::npos) << line.message;
}

}  // namespace

}  // namespace lumaro
