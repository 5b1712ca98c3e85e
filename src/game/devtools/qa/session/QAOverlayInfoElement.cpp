#include "game/devtools/qa/session/QAOverlayInfoElement.h"

#include "core/callbacks/Unhandled.h"
#include "engine/app/Application.h"
#include "engine/app/EngineClock.h"
#include "game/app/device/DeviceProfile.h"
#include "game/config/AppConfig.h"
#include "game/services/cheats/ICheatUtils.h"
#include "game/services/remoteconfig/CMSABTesting.h"
#include "game/startup/LocalSaves.h"
#include "game/ui/widgets/Words.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro {

static constexpr float kSlowestTime = 0.1f, kFastestTime = 10;

static bool IsAbVariantSelected(std::string_view test, std::string_view variant, const Allocations& allocations) {
  for (const ABTestUserAllocation& each : allocations)
    if (each.abTestId == test && each.variantId == variant) return true;
  return false;
}

void QAOverlayInfoElement::Build(PanelRows rows) {
  rows.Heading("Build");
  rows.Text(Concat(deviceProfile->CurrentEnvironmentString(), " #", AppConfig::BUILD_NUMBER));
  rows.Heading("Player");
  rows.Text(playerData->Clide())->GetComponent<Words>()->Set(TextRole::Small, Ink::Chalk);  // it is long
  rows.Buttons({{"Copy the id", {this, &QAOverlayInfoElement::HandleCopyClideSelected}},
                {"Skip the tutorial", {this, &QAOverlayInfoElement::SkipTutorial}},
                {"Restart the session", {this, &QAOverlayInfoElement::FlushAndRestart}}});
  if (!localSaves->SavesEnabled) rows.Text("The profile is not saved on this device");
  rows.Heading("A/B tests");
  abTestLabel = rows.Text("Not asked: there is no server");
  StartCoroutine(
      InitialiseAbTests(),
      {this, [](std::exception_ptr error) { Logger::Warn("The A/B tests cannot be shown.", MessageOf(error)); }});

  rows.Heading("Speed of time");
  timescaleLabel = rows.Text();
  timescaleSlider = rows.Range(kSlowestTime, kFastestTime, EngineClock::Current().timeScale);
  timescaleSlider->OnValueChanged.Add(this, &QAOverlayInfoElement::HandleTimescaleChanged);
  rows.Button("Normal speed", {this, &QAOverlayInfoElement::HandleResetTimescale});
}

// Updates the slider, because loading screens also change the speed.
void QAOverlayInfoElement::OnUpdate() {
  const float speed = EngineClock::Current().timeScale;
  isFollowing = true;
  if (timescaleSlider->Value() != std::clamp(speed, kSlowestTime, kFastestTime)) timescaleSlider->SetValue(speed);
  isFollowing = false;
  timescaleLabel->SetText(Lang::Number(speed, /*maxDecimalPlaces=*/1).ToString());
}

Task<> QAOverlayInfoElement::InitialiseAbTests() {
  if (!cmsAbTesting || AppProfile::MocksOnline()) co_return;
  const Allocations allocations = CMSABTestStorage::GetAllocations(playerData->Clide());
  const CMSABTesting::ABTestsInfo info = co_await cmsAbTesting->GetTestInfoAsync();
  std::string text;
  for (const ABTest& test : info.abTests)
    for (const auto& variant : test.variants)
      if (IsAbVariantSelected(test.id, variant.id, allocations)) text += Concat(test.id, "/", variant.id, " || ");
  abTestLabel->SetText(allocations.empty() ? "No AB test" : text);
}

void QAOverlayInfoElement::HandleCopyClideSelected() { Application::SetCopyBuffer(playerData->Clide()); }

void QAOverlayInfoElement::HandleTimescaleChanged(float newValue) {
  if (!isFollowing) EngineClock::Current().timeScale = newValue;
}

void QAOverlayInfoElement::HandleResetTimescale() {
  EngineClock::Current().timeScale = 1;
  timescaleSlider->SetValue(1);
}

void QAOverlayInfoElement::SkipTutorial() { StartCoroutine(SkipTutorialCoroutine()); }

Task<> QAOverlayInfoElement::SkipTutorialCoroutine() {
  co_await cheatUtils->SkipTutorialCoroutine(/*unlockSongs=*/true, /*targetStars=*/-1, /*minSongs=*/-1);
  FlushAndRestart();
}

}  // namespace lumaro
