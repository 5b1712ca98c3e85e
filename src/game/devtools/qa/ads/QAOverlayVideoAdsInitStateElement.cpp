#include "game/devtools/qa/ads/QAOverlayVideoAdsInitStateElement.h"

#include "game/devtools/qa/ads/QAOverlayVideoAdsAdQuery.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsAdSegmentationTags.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsElement.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsUnlockRequirements.h"
#include "game/services/ads/VideoAdController.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void QAOverlayVideoAdsInitStateElement::Build(PanelRows rows) {
  rows.Heading("Video ads");
  InitialisationState = rows.Text();
  for (const config::VideoAdType type : {config::VideoAdType::RewardedAd, config::VideoAdType::Interstitial})
    engineFactory->AddComponent<QAOverlayVideoAdsElement>(*rows.Group().Area())->Setup(type);
  rows.Buttons({{"Player", {this, &QAOverlayVideoAdsInitStateElement::ShowAdSegmentationPanel}},
                {"Places", {this, &QAOverlayVideoAdsInitStateElement::ShowUnlockRequirementsPanel}},
                {"Counts", {this, &QAOverlayVideoAdsInitStateElement::ShowAdQueryPanel}}});
  AddPage<QAOverlayVideoAdsAdSegmentationTags>(rows);
  AddPage<QAOverlayVideoAdsUnlockRequirements>(rows);
  AddPage<QAOverlayVideoAdsAdQuery>(rows);
  ShowAdSegmentationPanel();
}

template <class Panel>
void QAOverlayVideoAdsInitStateElement::AddPage(PanelRows& rows) {
  pages.emplace_back(rows.Group().Area());
  pages.back()->SetActive(false);
  engineFactory->AddComponent<Panel>(*pages.back());
}

void QAOverlayVideoAdsInitStateElement::ShowPage(std::size_t shown) {
  for (std::size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(i == shown);
}

void QAOverlayVideoAdsInitStateElement::OnUpdate() {
  InitialisationState->SetText(EnumName(videoAdController->InitialisationState()));
}

}  // namespace lumaro
