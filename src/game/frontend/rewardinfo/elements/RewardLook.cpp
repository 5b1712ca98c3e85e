#include "game/frontend/rewardinfo/elements/RewardLook.h"

#include "game/frontend/rewardinfo/elements/Cosmetic.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "model/config/boxes.h"
#include "model/config/shop.h"
#include "model/config/songs.h"

namespace lumaro {

using namespace config;

// For a text that is the same for all rewards of a kind.
static auto Says(const char* id) {
  return [id](auto&&...) { return Lang::Tran(id); };
}
static auto SaysIfTranslated(const char* id) {
  return [id](auto&&...) { return Lang::HasTran(id) ? Lang::Tran(id) : ""; };
}

std::string BadgeOfCount(int count) { return SwayLang::GetTranslator("reward-count").Bind("amount", count).ToString(); }

std::string ShortTextIn(const RewardElement& element, const BaseRewardTemplate* reward) {
  return element.Texts().GetShortText(reward);
}

// For the texts that the template of a RewardElement names.
static std::string Filled(const std::string& textId, int amount, const std::string& name = {}) {
  if (textId.empty()) return {};
  return SwayLang::GetTranslator(textId).Bind("amount", amount).Bind("name", name).ToString();
}
template <class TReward> static auto Counts(std::string RewardElement::* textId) {
  return [textId](const TReward&, int count, const RewardElement& element) {
    return count > 1 ? Filled(element.*textId, count) : "";
  };
}
template <class TReward> static auto Names(std::string RewardElement::* textId) {
  return [textId](const TReward& reward, int count, const RewardElement& element) {
    return Filled(element.*textId, count, ShortTextIn(element, &reward));
  };
}

static std::string TextOfDuration(TimeSpan duration) {
  return TimeElement::GenerateTextForTimeSpan(duration).ToString();
}

// ---- One function for each kind

static RewardLook MoneyLook() {
  RewardLookOf<CurrencyRewardTemplate> look;
  look.picture = [](auto& money, RewardElement& element) { return element.ShowCurrency(money.Currency()); };
  look.badge = [](auto&, int count, auto& element) { return Filled(element.currencyCountLoc, count); };
  look.line = Names<CurrencyRewardTemplate>(&RewardElement::currencyAmountLoc);
  look.alwaysHasLine = [](auto&) { return true; };
  look.shortText = [](auto& money, auto&) { return money.Currency() ? Lang::Tran(money.Currency()->NameLoc()) : ""; };
  look.longText = [](auto& money, auto&) -> std::string {
    const CurrencyDefinition* currency = money.Currency();
    if (!currency) return {};
    return Lang::Tran(currency->DescLoc() ? currency->DescLoc() : currency->NameLoc());
  };
  look.purchaseText = [](auto& money) { return IAPRewardTextGenerator::LineOfMoney(money.Amount, money.Currency()); };
  return look;
}

static RewardLook SongLook() {
  RewardLookOf<BeatmapRewardTemplate> look;
  look.picture = [](auto& song, RewardElement& element) { return element.ShowSong(song.Beatmap()); };
  look.longText = [](auto& reward, auto&) -> std::string {
    const SongTemplate* song = reward.Beatmap() ? reward.Beatmap()->Song() : nullptr;
    if (!song || !Lang::HasTran("season-pass-reward-beatmap")) return {};
    return SwayLang::GetTranslator("season-pass-reward-beatmap")
        .Bind("title", song->SongTitleLoc())
        .Bind("artist", song->SongArtistLoc())
        .ToString();
  };
  look.purchaseText = Says("iap-claimpopup-beatmap-reward");
  return look;
}

static std::string NameOfCards(const CardTemplate& card, const RewardElementTexts& texts) {
  if (!card.CaseChoices_id.empty()) return Lang::Tran("reward-wild-cards");
  return SwayLang::GetTranslator("reward-cards").Bind("genre", texts.GetCardDisplayLang(&card)).ToString();
}
static std::string LineOfCards(const CardTemplate& card, int count, const RewardElement& element) {
  return Filled(element.cardAmountLoc, count, NameOfCards(card, element.Texts()));
}

static RewardLook CardsLook() {
  RewardLookOf<CardRewardTemplate> look;
  look.picture = [](auto& cards, RewardElement& element) { return element.ShowCards(cards.card(), cards.amount); };
  look.badge = Counts<CardRewardTemplate>(&RewardElement::cardCountLoc);
  look.line = [](auto& cards, int count, auto& element) {
    return cards.card() ? LineOfCards(*cards.card(), count, element) : ShortTextIn(element, &cards);
  };
  look.alwaysHasLine = [](auto& cards) { return cards.card() != nullptr; };
  look.shortText = Says("new-cards");
  look.longText = [](auto& cards, auto& texts) { return texts.GetCardRewardLongString(cards.card()); };
  look.purchaseText = [](auto& cards) { return IAPRewardTextGenerator::LineOfCards(cards.amount, cards.card()); };
  return look;
}

// A box that always contains the same cards looks like these cards.
static RewardLook BoxLook() {
  const auto cardsIn = [](const GachaBoxRewardTemplate& box) {
    return logic::BaseRewardTemplateExtensions::TryExtractFixedCards(box);
  };
  RewardLookOf<GachaBoxRewardTemplate> look;
  look.picture = [=](auto& box, RewardElement& element) {
    if (const auto* cards = cardsIn(box)) return element.ShowCards(cards->card(), cards->count);
    return element.ShowBox(box.GachaBox());
  };
  look.badge = [](auto&, int count, auto& element) { return Filled(element.caseCountLoc, count); };
  look.boxLabel = [=](auto& box) {
    if (cardsIn(box)) return "";
    return logic::BoxTests::TestIsCardBox(box.GachaBox()) ? "CASE" : "SONG";
  };
  look.line = [=](auto& box, int count, auto& element) {
    if (const auto* cards = cardsIn(box)) return LineOfCards(*cards->card(), count, element);
    return Filled(count > 1 ? element.multipleCaseLoc : element.singleCaseLoc, count, ShortTextIn(element, &box));
  };
  look.alwaysHasLine = [=](auto& box) { return cardsIn(box) != nullptr; };
  look.shortText = [](auto& box, auto& texts) -> std::string {
    if (!box.GachaBox()) return {};
    return texts.TextOfBox(box.GachaBox()->nameLoc(), *box.GachaBox());
  };
  look.longText = [](auto& reward, auto& texts) -> std::string {
    const GachaBoxTemplate* box = reward.GachaBox();
    if (!box) return {};
    return texts.TextOfBox(box->descLoc() ? box->descLoc() : box->nameLoc(), *box);
  };
  look.ownedText = Says("season-pass-reward-nosongsleft");
  look.purchaseText = [](auto& reward) {
    const GachaBoxTemplate* box = reward.GachaBox();
    const int pulls = box && box->BeatmapPicker ? box->BeatmapPicker->PullCount : 1;
    return SwayLang::GetTranslator("iap-claimpopup-gachabox-description").Bind("pulls", pulls).ToString();
  };
  return look;
}

static RewardLook HardGatePassLook() {
  RewardLookOf<HardGatePassRewardTemplate> look;
  look.picture = [](auto&...) { return RewardElement::STATE_REWARD_HARDGATEPASS; };
  look.badge = [](auto&, int seconds, auto&) {
    return seconds > 1 ? TextOfDuration(TimeSpan::FromSeconds(seconds)) : "";
  };
  look.line = [](auto&, int seconds, auto&) {
    return SwayLang::GetTranslator("reward-pass-time")
        .Bind("time", TextOfDuration(TimeSpan::FromSeconds(seconds)))
        .ToString();
  };
  look.longText = [](auto& pass, auto&) -> std::string {
    if (!Lang::HasTran("season-pass-reward-hardgatepass")) return {};
    return SwayLang::GetTranslator("season-pass-reward-hardgatepass")
        .Bind("duration", TextOfDuration(pass.duration()))
        .ToString();
  };
  look.purchaseText = Says("iap-claimpopup-hardgatepass-reward");
  look.wonText = [](auto& pass) {
    if (!Lang::HasTran("dialog-gift-backstagepass")) return Lang::Tran("dialog-gift-received");
    return SwayLang::GetTranslator("dialog-gift-backstagepass")
        .Bind("time", TextOfDuration(pass.duration()))
        .ToString();
  };
  return look;
}

static RewardLook SeasonSongLook() {
  RewardLookOf<SeasonSongRewardTemplate> look;
  look.picture = [](auto&, RewardElement& element) { return element.ShowSeasonBox(); };
  look.badge = Counts<SeasonSongRewardTemplate>(&RewardElement::caseCountLoc);
  look.boxLabel = [](auto&) { return "SONG"; };
  look.shortText = Says("gacha-box-templates-totaliserbox-tourpass-season1-box-name");
  look.longText = Says("gacha-box-templates-totaliserbox-tourpass-season7-box-tooltip");
  return look;
}

static RewardLook CosmeticBoxLook() {
  RewardLookOf<CosmeticGachaBoxRewardTemplate> look;
  look.picture = [](auto& box, RewardElement& element) { return element.ShowCosmeticBox(box); };
  look.line = Names<CosmeticGachaBoxRewardTemplate>(&RewardElement::cosmeticLoc);
  look.shortText = [](auto& box, auto& texts) { return Lang::Tran(texts.IdOfCosmeticBox(box)); };
  look.longText = [](auto& box, auto& texts) {
    const std::string id = texts.IdOfCosmeticBox(box) + "-reward-long";
    return Lang::HasTran(id) ? Lang::Tran(id) : "";
  };
  return look;
}

template <class TReward>
static RewardLookOf<TReward> CosmeticLook(const char* shortText) {
  RewardLookOf<TReward> look;
  look.picture = [](auto& reward, RewardElement& element) { return element.ShowCosmetic(Cosmetic::Of(&reward)); };
  look.shortText = Says(shortText);
  return look;
}

static RewardLook CallingCardLook() {
  auto look = CosmeticLook<CallingCardRewardTemplate>("new-banner");
  look.badge = Counts<CallingCardRewardTemplate>(&RewardElement::callingCardCountLoc);
  look.line = Names<CallingCardRewardTemplate>(&RewardElement::callingCardLoc);
  look.longText = SaysIfTranslated("season-pass-reward-callingcard");
  look.purchaseText = Says("iap-claimpopup-callingcard-reward");
  return look;
}

static RewardLook EmojiLook() {
  auto look = CosmeticLook<EmojiRewardTemplate>("new-emote");
  look.badge = Counts<EmojiRewardTemplate>(&RewardElement::emoteCountLoc);
  look.line = Names<EmojiRewardTemplate>(&RewardElement::emoteLoc);
  look.longText = SaysIfTranslated("season-pass-reward-emoji");
  look.purchaseText = Says("iap-claimpopup-emoji-reward");
  return look;
}

static RewardLook ProfileIconLook() {
  auto look = CosmeticLook<ProfileIconRewardTemplate>("new-profile-icon");
  look.line = Names<ProfileIconRewardTemplate>(&RewardElement::profileLoc);
  look.longText = SaysIfTranslated("new-profile-icon-reward-long");
  return look;
}

static RewardLook TrackSkinLook() { return CosmeticLook<TrackSkinRewardTemplate>("new-skin"); }

static RewardLook FeaturedSongLook() {
  RewardLookOf<FeaturedSongRewardTemplate> look;
  look.purchaseText = Says("iap-claimpopup-featuredsong-reward");
  return look;
}

static RewardLook SeasonPassLook() {
  RewardLookOf<SeasonPremiumPassRewardTemplate> look;
  look.purchaseText = Says("iap-claimpopup-seasonpremiumpass-reward");
  return look;
}

const RewardLook* RewardLook::Find(const TypeInfo& type) {
  static const std::vector<RewardLook> looks{
      MoneyLook(), SongLook(), CardsLook(), BoxLook(), HardGatePassLook(), SeasonSongLook(), CosmeticBoxLook(),
      CallingCardLook(), EmojiLook(), ProfileIconLook(), TrackSkinLook(), FeaturedSongLook(), SeasonPassLook(),
      // No list shows these.
      RewardLookOf<SeasonLevelRewardTemplate>(), RewardLookOf<VenueRewardTemplate>(),
      RewardLookOf<LiveOpsBundleRewardTemplate>()};
  for (const RewardLook& look : looks)
    if (look.type == &type) return &look;
  return nullptr;
}

const RewardLook& RewardLook::Of(const BaseRewardTemplate& reward) {
  static const RewardLook unknown;
  const RewardLook* look = Find(reward.Type());
  return look ? *look : unknown;
}

}  // namespace lumaro
