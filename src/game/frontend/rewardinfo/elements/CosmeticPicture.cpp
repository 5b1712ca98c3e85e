#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"

#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "model/config/cosmetics.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

static DynamicContextImage::Source PictureOf(const liveopstrackskinconfig::LiveOpsTrackSkinTemplate& skin) {
  if (skin.IconImage || skin.IconTexture()) return {.imageAsset = skin.IconTexture(), .streamingImage = skin.IconImage};
  return {.imageAsset = skin.laneTexture(), .streamingImage = skin.laneImage};
}

void CosmeticPicture::Setup(const Cosmetic& cosmetic) {
  state->ShowOnly(cosmetic.Kind());
  if (cosmetic.callingCard) callingCardElement->Setup(cosmetic.callingCard);
  else if (cosmetic.trackSkin) trackSkinElement->SetImage(PictureOf(*cosmetic.trackSkin));
  else if (cosmetic.profileIcon) profileIconElement->SetImage({.streamingImage = cosmetic.profileIcon->icon});
  else if (cosmetic.emoji && !ShowsEmoji(*cosmetic.emoji)) emoteElement->Setup(cosmetic.emoji);
}

bool CosmeticPicture::ShowsEmoji(const liveopsemojiconfig::LiveOpsEmojiTemplate& emoji) const {
  return emoteElement->LoadState() == StreamableEmoji::State::Loaded &&
         emoteElement->LiveOpsEmojiTemplate().get() == &emoji;
}

void CosmeticPicture::ShowSeasonLevel(const Ptr<config::CallingCardTemplate>& card, int level) {
  auto record = New<vantor::model::CallingCardTO>(card->Root());
  record->template_id = card->id;
  record->seasonLevel = level;
  callingCardElement->Setup(card, record);
}

}  // namespace lumaro
