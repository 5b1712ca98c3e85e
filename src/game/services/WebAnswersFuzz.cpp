// Reads the answers of web services, and links that open the game. The first byte chooses the kind.
#include "core/testing/Fuzz.h"
#include "game/app/SwayURLHandler.h"
#include "game/services/attribution/AppAttributionData.h"
#include "game/services/attribution/AppsFlyerEventListener.h"
#include "game/services/musiclibrary/MusicKitRecords.h"

using namespace lumaro;

// Builds the container on the first link and keeps it for all later inputs, so only one input pays
// for the setup. It is never deleted. All bindings are made before Initialize.
static DiContainer& Services() {
  static DiContainer* services = nullptr;
  if (services) return *services;
  services = new DiContainer;
  services->Bind<Signal<AppAttributionEvent>>();
  services->Bind<Signal<AppAttributionReceivedEvent>>();
  services->Bind<AppAttributionManager>();
  services->Bind<AppsFlyerEventListener>();
  services->Initialize();
  return *services;
}

// Gives one well-formed example for each kind. The numbers must match the cases in Try, or a seed
// would reach the wrong reader.
void Prepare(FuzzSeeds& seeds) {
  seeds.Add(0, R"({"data":[{"id":"gb","attributes":{"name":"x","supportedLanguageTags":["en"]}}]})");
  seeds.Add(
      1, R"({"data":[{"id":"p","attributes":{"dateAdded":"2026-03-01T12:30:00Z","canEdit":true}}],"next":"/v1"})");
  seeds.Add(2, R"({"data":[{"id":"i","attributes":{"isrc":"x","artwork":{"width":5},"playParams":{"id":"a"}}}]})");
  seeds.Add(3, R"({"data":[{"id":"1","attributes":{"previews":[{"url":"a"}]}}],"errors":[{"status":"401"}]})");
  seeds.Add(4, R"({"status":"FOUND","deepLink":{"click_event":{"reward":"hello","campaign":"c","n":5}}})");
  seeds.Add(5, "lumaro://reward/hello");
}

// Hands the same text to both callbacks, so that one input exercises both ways in. The results of
// ToString and Campaign are dropped: they are called only to run over whatever the listener has
// made of the text.
static void FollowLink(const std::string& text) {
  auto& listener = *Services().Resolve<AppsFlyerEventListener>();
  listener.onDeepLinking(text);
  listener.onConversionDataSuccess(text);
  auto& received = *Services().Resolve<AppAttributionManager>();
  received.ToString();
  for (const AppAttributionData& entry : received.TakeEntries()) entry.Campaign();
}

void Try(FuzzInput input) {
  // Without a first byte there is no kind to choose. A single byte is enough, and gives an empty
  // text.
  if (input.empty()) return;
  const std::string text(TextOf(input.subspan(1)));
  std::string fault;
  // The remainder makes every byte value choose a kind: 10 leads to case 4, and 11 to the default.
  // What the readers return or write to the fault is ignored, so a rejected text does not count as
  // a failure here.
  switch (input[0] % 6) {
    case 0: musickit::ReadResponse<musickit::Storefront>(text, &fault); break;
    case 1: musickit::ReadResponse<musickit::Playlist>(text, &fault); break;
    case 2: musickit::ReadResponse<musickit::Track>(text, &fault); break;
    case 3: musickit::ReadResponse<musickit::Song>(text, &fault); break;
    case 4: FollowLink(text); break;
    default: SwayURLHandler::GetDeeplinkRewardId(text); SwayURLHandler::GetActionId(text);
  }
}
