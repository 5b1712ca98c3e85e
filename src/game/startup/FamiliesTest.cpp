#include <cstring>

#include "core/logging/LogRing.h"
#include "data/DrovikJson.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/StoredRewardKind.h"
#include "logic/rewards/transactions/TransactionStepsMapping.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/onboarding.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopsprofileiconconfig.h"

namespace lumaro {

namespace {

using Names = std::vector<std::string>;

// Returns the classes derived from TBase, except those in `except`.
template <class TBase> std::vector<const TypeInfo*> KindsOf(const Names& except = {}) {
  std::vector<const TypeInfo*> kinds;
  for (const TypeInfo* kind : TBase::info.family->subTypes) {
    const std::string name(kind->ShortName());
    const bool isExcepted = kind == &TBase::info || name.starts_with("Unknown") || std::ranges::count(except, name) > 0;
    if (!isExcepted) kinds.push_back(kind);
  }
  return kinds;
}

// Returns the names of those for which isServed returns false.
template <class TBase> Names KindsWithout(
    const std::function<bool(const TypeInfo&)>& isServed, const Names& except = {}) {
  Names names;
  for (const TypeInfo* kind : KindsOf<TBase>(except))
    if (!isServed(*kind)) names.emplace_back(kind->ShortName());
  return names;
}

// Returns the id of the last row that the content has of this kind, or an empty id. New players own the first rows.
template <class Id> Id LastRow(const TypeInfo& row, DrovikRoot& root) {
  for (const Ptr<DrovikDatabase>& database : root.GetDbs())
    for (const FieldInfo& field : database->Type().fields) {
      if (field.item != &row || !(field.flags & TableOfRows)) continue;
      const auto& table = *reinterpret_cast<const AnyTable*>(reinterpret_cast<char*>(database.get()) + field.offset);
      if (!table.empty()) return IdOf<Id>(*table.Item(table.size() - 1).Get());
    }
  return {};
}

// Makes a record that refers to the last row of each table that it needs. It has an amount of 1, or lasts a second.
// Each enumeration has the value at the place `choice`, if there is one.
Ptr<ProtoItem> MakeFilled(const TypeInfo& kind, DrovikRoot& root, std::size_t choice = 0) {
  Ptr<ProtoItem> record = RecordMaker::MakeOne(kind, root);
  for (const FieldInfo& field : kind.fields) {
    if (field.form != FieldForm::Single) continue;
    char* value = reinterpret_cast<char*>(record.get()) + field.offset;
    if (field.kind == FieldKind::Int32) *reinterpret_cast<std::int32_t*>(value) = 1;
    if (field.kind == FieldKind::Int64) *reinterpret_cast<std::int64_t*>(value) = 1000;
    if (field.kind == FieldKind::UInt32 && field.item)
      *reinterpret_cast<std::uint32_t*>(value) = LastRow<std::uint32_t>(*field.item, root);
    if (field.kind == FieldKind::String && field.item)
      *reinterpret_cast<std::string*>(value) = LastRow<std::string>(*field.item, root);
    if (field.kind == FieldKind::Enum && choice < field.enumeration->values.size())
      std::memcpy(value, &field.enumeration->values[choice].value, field.width);
  }
  return record;
}

std::string LoggedErrors() {
  std::string errors;
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(10'000))
    if (line.level == LogLevel::Error) errors += line.message + "\n";
  return errors;
}

const Names kAuditsWithoutCommand = {"SetPerfectPlusColourOverride_VexorAudit"};  // the game no longer sends it

const Names kRequirementsWithoutHandler = {
    "RequireInteractionTypeNotSeen",  // the game no longer checks it
    "RequireShowdown",                // the game no longer checks it
};

const Names kStepsWithoutPresenter = {
    "SeasonLevelIncreaseTransactionStepTO",  // no code adds this step
    "VenueUnlockedTransactionStepTO",        // the star road shows it
};

const Names kStoredRewardsWithoutUse = {"GradeAchievedRewardTO"};  // no code stores it

const Names kRewardsGivenFromTheirRecord = {"FeaturedSongRewardTemplate"};  // its song must be drawn first

// No list shows these: the shop, the star road and the season have their own pictures and texts for them.
const Names kRewardsWithoutPicture = {
    "FeaturedSongRewardTemplate", "VenueRewardTemplate", "SeasonPremiumPassRewardTemplate", "SeasonLevelRewardTemplate",
    "LiveOpsBundleRewardTemplate"};

class FamiliesTest : public RewardsTest {
 protected:
  Reward MakeReward(const TypeInfo& kind) {
    return Cast<config::BaseRewardTemplate>(MakeFilled(kind, Content().Root()).get());
  }
  // Returns an action of the shipped tutorials, which names its screen or song, or else a new one.
  Ptr<config::BaseActionTemplate> FindAction(const TypeInfo& kind) {
    for (const config::FtueTriggerTemplate& trigger : Content().FtueTriggers)
      for (config::BaseActionTemplate& action : trigger.actions)
        if (&action.Type() == &kind) return &action;
    return Cast<config::BaseActionTemplate>(MakeFilled(kind, Content().Root(), /*choice=*/1).get());
  }
};

// Every new class of these families also needs code. Without it, a requirement counts as met, and an action does
// nothing.
TEST_F(FamiliesTest, EveryKindOfRecordHasItsCode) {
  const logic::VexorGameSetup setup({}, New<FixedClock>(DateTime()));
  const logic::CommandsRegistry& registry = setup.GetCommandsRegistry();
  const auto hasAuditCommand = [&](const TypeInfo& kind) { return registry.GetAuditCommand(&kind) != nullptr; };
  const auto hasRpcCommand = [&](const TypeInfo& kind) { return registry.GetRpcCommand(&kind) != nullptr; };
  const auto hasHandler = [&](const TypeInfo& kind) { return Ask<logic::Requirements>().HasHandler(kind); };
  const auto hasRunner = [&](const TypeInfo& kind) { return Ask<ActionsSystem>().HasRunner(kind); };
  const auto hasPresenter = [&](const TypeInfo& kind) {
    const Ptr<ProtoItem> stored = RecordMaker::MakeOne(kind, Ask<config::GameConfig>().Root());
    const auto step = Ask<logic::TransactionStepsMapping>().CreateStepFromTO(
        *Cast<vantor::model::BaseTransactionStepTO>(stored.get()));
    return step && Ask<GenericRewardProcess>().CanShow(*step);
  };

  EXPECT_EQ(KindsWithout<logic::VexorCmdAudit>(hasAuditCommand, kAuditsWithoutCommand), Names{});
  EXPECT_EQ(KindsWithout<logic::VexorRpcRequest>(hasRpcCommand), Names{});
  EXPECT_EQ(KindsWithout<config::RequirementItem>(hasHandler, kRequirementsWithoutHandler), Names{});
  EXPECT_EQ(KindsWithout<config::BaseActionTemplate>(hasRunner), Names{});
  EXPECT_EQ(KindsWithout<vantor::model::BaseTransactionStepTO>(hasPresenter, kStepsWithoutPresenter), Names{});
}

TEST_F(FamiliesTest, EveryKindOfRewardIsGivenStoredAndShown) {
  RewardElement& element = *Build("Managed/rewards/RewardWithLine").GetComponentInChildren<RewardElement>();
  const auto isGiven = [&](const TypeInfo& kind) {
    Logger::Clear();
    Give({MakeReward(kind)});
    return std::ranges::none_of(Logger::Ring()->GetLatestLines(1000), [](const LogEntry& line) {
      return line.message.starts_with("Unknown BasicTemplateRewardTO");
    });
  };
  const auto isStored = [&](const TypeInfo& kind) {
    using Rewards = logic::BaseRewardTemplateExtensions;
    const Reward reward = MakeReward(kind);
    const auto record = Ask<logic::IRewardSystem>().CalculateRewardTOFromTemplate(reward.get());
    if (!record) return false;
    const Reward shown = logic::StoredRewardKind::Of(*record).toTemplate(*record);
    return shown && &shown->Type() == &kind && Rewards::GetAmount(shown.get()) == Rewards::GetAmount(reward.get());
  };
  const auto isValid = [&](const TypeInfo& kind) {
    const Reward reward = MakeReward(kind);
    return logic::BaseRewardTemplateExtensions::IsValid(reward.get()) &&
           logic::BaseRewardTemplateExtensions::GetAmount(reward.get()) > 0;
  };
  const auto hasText = [&](const TypeInfo& kind) {
    return !Ask<RewardElementTexts>().GetShortText(MakeReward(kind).get()).empty();
  };
  const auto hasPicture = [&](const TypeInfo& kind) {
    element.Setup(MakeReward(kind).get());
    Wait(0.1f);
    return FindAll("Reward/Picture/Other").empty();
  };
  const auto isKnown = [](const TypeInfo& kind) { return logic::RewardKind::Find(kind) != nullptr; };
  const auto hasLook = [](const TypeInfo& kind) { return RewardLook::Find(kind) != nullptr; };
  const auto isKnownRecord = [](const TypeInfo& kind) { return logic::StoredRewardKind::Find(kind) != nullptr; };
  using Any = config::BaseRewardTemplate;
  EXPECT_EQ(KindsWithout<Any>(isKnown), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasLook), Names{});
  EXPECT_EQ(KindsWithout<vantor::model::BaseRewardTO>(isKnownRecord, kStoredRewardsWithoutUse), Names{});
  EXPECT_EQ(KindsWithout<Any>(isGiven, kRewardsGivenFromTheirRecord), Names{});
  EXPECT_EQ(KindsWithout<Any>(isStored), Names{});
  EXPECT_EQ(KindsWithout<Any>(isValid), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasText, kRewardsWithoutPicture), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasPicture, kRewardsWithoutPicture), Names{});
}

// A server can send any of them at any time.
TEST_F(FamiliesTest, EveryRequirementIsAnsweredAtHomeAndInASongAndChangesNothing) {
  const auto profile = [this] {
    return DrovikJson::Serialize(Ask<logic::VexorLegacyClient>().Context().BaseProfileTO());
  };
  const auto askAll = [&] {
    const std::string before = profile();
    Logger::Clear();
    for (const TypeInfo* kind : KindsOf<config::RequirementItem>(kRequirementsWithoutHandler))
      for (const std::size_t choice : {0, 1, 2}) {
        auto requirement = Make<config::RequirementTemplate>();
        requirement->requirements.Add(
            Ptr(Cast<config::RequirementItem>(MakeFilled(*kind, Content().Root(), choice).get())));
        EXPECT_NO_THROW(Ask<logic::Requirements>().GetRequirementString(requirement.get())) << kind->name;
      }
    EXPECT_EQ(LoggedErrors(), "");
    EXPECT_EQ(profile(), before);
  };
  askAll();
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  askAll();
}

TEST_F(FamiliesTest, EveryActionRunsWithoutAnError) {
  for (const TypeInfo* kind : KindsOf<config::BaseActionTemplate>()) {
    SCOPED_TRACE(kind->name);
    Logger::Clear();
    Ask<ActionsSystem>().Run(ActionRequest::FromActions({FindAction(*kind)}));
    Wait(4);
    Picture(kind->ShortName());
    EXPECT_EQ(LoggedErrors(), "");
    PressBack();
    if (!Takes("Page/Play")) Restart();  // a song or a question that must be answered
    EXPECT_TRUE(Takes("Page/Play"));
  }
}

class FamiliesOnline : public OnlineGameTest {
 protected:
  config::GameConfig& Content() { return Ask<config::GameConfig>(); }
  template <class TTable> static std::int64_t IdIn(TTable& table, std::string_view label) {
    for (auto& row : table)
      if (row.idLabel == label) return row.id;
    throw Error(Concat("There is no row '", label, "'"));
  }
};

TEST_F(FamiliesOnline, APresentOfEachKindArrivesAlikeOnBothSides) {
  const std::string clide = Ask<logic::UserBasicInfo>().Clide();
  auto& content = Content();
  const auto love = std::uint32_t(IdIn(Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis, "love"));
  const auto moth =
      std::uint32_t(IdIn(Ask<liveopsprofileiconconfig::LiveOpsProfileIconConfig>().LiveOpsProfileIcons, "moth"));
  for (const TypeInfo* kind : KindsOf<config::BaseRewardTemplate>(kRewardsGivenFromTheirRecord)) {
    SCOPED_TRACE(kind->name);
    const Ptr<ProtoItem> reward = MakeFilled(*kind, content.Root());
    // The last rows of these tables would give nothing now.
    if (auto* cards = As<config::CardRewardTemplate>(reward.get()))
      cards->card_id = std::uint32_t(IdIn(content.Cards, "dance"));
    if (auto* emoji = As<config::EmojiRewardTemplate>(reward.get())) emoji->emoji_id = love;
    if (auto* looks = As<config::CosmeticGachaBoxRewardTemplate>(reward.get())) looks->profileIcons_id = {moth};
    if (auto* pass = As<config::SeasonPremiumPassRewardTemplate>(reward.get()))
      pass->set_season(Ask<logic::UserSeasons>().ActiveSeason());
    server->Control(Concat("present?clide=", clide, "&reward=", DrovikJson::Serialize(*reward)));
    Restart();
    Picture(Concat("present-", kind->ShortName()));
    const auto isTaken = [this] {
      for (const char* button : {"Buttons/A", "Buttons/Claim", "Buttons/Continue", "Buttons/Close", "Buttons/Confirm",
                                 "Options/Option", "Cases/Case", "Page/Continue", "Top/Close", "Top/Back"})
        if (CanTap(button)) Tap(button);
      return !Ask<logic::UserTransactions>().HasUnseenTransactions() && CanTap("Page/Play");
    };
    EXPECT_TRUE(Until(isTaken));
    ExpectServerToAgree();
  }
  EXPECT_FALSE(server->Said("no content to give"));
}

TEST_F(FamiliesOnline, EachCheatChangesBothProfilesAlike) {
  using vantor::commands::CheatType;
  struct Arguments {
    std::int64_t id = 0;
    int value1 = 1, value2 = 1;
    std::string text = {};
  };
  auto& content = Content();
  const std::int64_t song = Beatmap("tram")->id;
  const std::map<CheatType, Arguments> arguments = {
      {CheatType::Currency, {.id = IdIn(content.Currencies, "gems"), .value1 = 50}},
      {CheatType::SkipTime, {.value1 = 90}},
      {CheatType::CompleteSongWithStars, {.id = song, .value1 = 3}},
      {CheatType::ForceGachaBox, {.value1 = int(IdIn(content.GachaBoxTemplates, "song")), .value2 = 0}},
      {CheatType::LockSong, {.id = song}},
      {CheatType::UnlockSong, {.id = song}},
      {CheatType::SongScore, {.value1 = int(song), .value2 = 700'000}},
      {CheatType::ChangeBaseLocation, {.text = "NO"}},
  };
  for (const EnumInfo::Value& cheat : vantor::commands::CheatType_info.values) {
    SCOPED_TRACE(cheat.name);
    const auto given = arguments.find(CheatType(cheat.value));
    const Arguments& with = given == arguments.end() ? Arguments() : given->second;
    auto audit = New<vantor::commands::Cheat_VexorAudit>(content.Root());
    audit->cheat = CheatType(cheat.value);
    audit->longvalue1 = with.id;
    audit->value1 = with.value1;
    audit->value2 = with.value2;
    audit->string1 = with.text;
    Ask<logic::VexorLegacyClient>().Execute(audit);
    ExpectServerToAgree();
  }
}

}  // namespace

}  // namespace lumaro
