#include "game/componentlibrary/toolkit/BundleLoadingScreen.h"

#include "engine/ui/Image.h"
#include "game/text/SwayText.h"

namespace lumaro {

void BundleLoadingScreen::OnCreated() {
  SetProgress(0);
  loadingCompleteObj->SetActive(false);
}

void BundleLoadingScreen::SetProgress(int numDownloadedBundles) {
  progressText->SetLocalisedText(Concat(numDownloadedBundles, "/", totalNumBundles));
  const float share =
      totalNumBundles == 0 ? 0 : static_cast<float>(numDownloadedBundles) / static_cast<float>(totalNumBundles);
  progressFill->SetFillAmount(std::clamp(share, 0.0f, 1.0f));
}

}  // namespace lumaro
