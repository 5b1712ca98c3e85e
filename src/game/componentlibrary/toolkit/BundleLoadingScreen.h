#pragma once
#include "game/componentlibrary/toolkit/BaseDialog.h"

namespace lumaro {

class SwayText;

// Shows the number of downloaded asset bundles, for example "3/10", and a bar.
class BundleLoadingScreen final : public BaseDialog {
 public:
  void Initialise(int numBundles) { totalNumBundles = numBundles; }
  void SetProgress(int numDownloadedBundles);
  void SetComplete() { loadingCompleteObj->SetActive(true); }
  void OnCreated() override;

 private:
  Ref<SwayText> progressText;
  Ref<Image> progressFill;
  Ref<SceneObject> loadingCompleteObj;
  int totalNumBundles = 0;

 public:
  using Authored = Fields<BaseDialog, &BundleLoadingScreen::progressText, &BundleLoadingScreen::progressFill,
                          &BundleLoadingScreen::loadingCompleteObj>;
};

}  // namespace lumaro
