#include "game/app/device/DeviceScreenRefreshRate.h"

#include <cmath>
#include "engine/app/PlatformServices.h"

namespace lumaro {

static int AskDisplayForRate(int requested) {
  constexpr int kAndroidRefreshRate = 1854;
  try {
    const float chosen = PlatformServices::Current().displayRate->SetPreferredRate(static_cast<float>(requested));
    const int rate = chosen > 1 ? TruncToInt(std::nearbyint(chosen)) : requested;
    Logger::InfoCh(
        "Scaling",
        Concat("AndroidSetDisplayRefreshRate.SetToPreferredRefreshRate: ", rate, ". (requested ", requested, ")"));
    return rate;
  } catch (const Error& failure) {
    Logger::Error(kAndroidRefreshRate, "Failed to set android display refresh rate.", failure.what());
    return requested;
  }
}

void DeviceScreenRefreshRate::SetTargetRefreshRate(int targetRate, bool callNativeRefreshRate) {
  Application::SetTargetFrameRate(callNativeRefreshRate ? AskDisplayForRate(targetRate) : targetRate);
}

}  // namespace lumaro
