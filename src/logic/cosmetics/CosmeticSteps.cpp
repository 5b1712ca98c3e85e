#include "logic/cosmetics/CosmeticSteps.h"

#include "data/ProtoInput.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "model/config/rewards.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

liveopsemojiconfig::LiveOpsEmojiTemplate* ResolveStoredEmoji(const model::EmojiUnlockedTransactionStepTO& step) {
  const auto* emojis = step.Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
  return LiveOpsConfigExtensions::ResolveLegacyAndNewEmoji(emojis, step.emoji(), step.emoji_id);
}

CosmeticRewardTransactionStep::CosmeticRewardTransactionStep(
    CosmeticType type, std::uint32_t id, const config::CosmeticGachaBoxRewardTemplate& box) {
  StepTO = New<model::CosmeticRewardTransactionStepTO>(box.Root());
  StepTO->cosmeticGachaBoxRewardTemplate = DeepCopy(box);
  switch (type) {
    case CosmeticType::CallingCard: StepTO->callingCard_id = id; break;
    case CosmeticType::Emoji: StepTO->emoji_id = id; break;
    case CosmeticType::ProfileIcon: StepTO->profileIcon_id = id; break;
    case CosmeticType::TrackSkin: StepTO->trackSkin_id = id; break;
    case CosmeticType::Invalid: break;
  }
}

std::string CosmeticRewardTransactionStep::Label() const {
  if (const auto* card = StepTO->callingCard()) return card->idLabel;
  if (const auto* emoji = StepTO->emoji()) return emoji->idLabel;
  if (const auto* icon = StepTO->profileIcon()) return icon->idLabel;
  if (const auto* skin = StepTO->trackSkin()) return skin->idLabel;
  return {};
}

void CosmeticRewardTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  auto event = CreateCollectAnalyticEvent(parent);
  if (!Label().empty()) event->Add(AnalyticsNames::Item, Label());
  event->Add(AnalyticsNames::ItemQuantity, 1);
  analytics.Track(event);
}

CosmeticRemovedTransactionStep::CosmeticRemovedTransactionStep(
    DrovikRoot& root, std::uint32_t cosmeticId, logic::CosmeticType cosmeticType) {
  StepTO = New<model::CosmeticRemovedTransactionStepTO>(root);
  StepTO->cosmeticId = cosmeticId;
  StepTO->cosmeticType = cosmeticType;
}

}  // namespace lumaro::logic
