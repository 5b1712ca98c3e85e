#include "Content.h"

#include "ABTests.h"
#include "core/text/StringExtensions.h"
#include "data/ChecksumCalculator.h"
#include "data/ProtoOutput.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/assets.h"
#include "model/assetspatch.h"
#include "model/beatmapsconfig.h"
#include "model/cms.h"
#include "model/cms.model.h"
#include "model/common.notification.config.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/fontfallbackconfig.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/liveopstrackskinconfig.h"
#include "model/musickitconfig.h"
#include "model/newsfeed.h"
#include "model/noxaudio.h"
#include "model/remoteconfig.h"
#include "model/scaling.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "net/patches/BinaryPatchUtil.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::server {

using cms::model::ABTestUserAllocation;

// With a server, each command contains its result on the device, and the server compares it with its own.
static void CompareResults(config::GameConfig& gameConfig) {
  if (!gameConfig.Config) throw Error("The content folder has no game configuration");
  gameConfig.Config->headerValidationsEnabled = true;
}

Content::Content(const std::string& contentFolder, std::string webAddress)
    : BatchService(cms::CMSType_info),
      shippedFolder(contentFolder),
      servedFolder(shippedFolder / "../served"),
      webAddress(std::move(webAddress)) {
  On(cms::CMSType::GetCMSMetaInfo, &Content::MetaInfo);
  On(cms::CMSType::GetABTests, &Content::Tests);
  On(cms::CMSType::AllocateABTests, &Content::Allocate);
  LoadDatabases();
}

void Content::SetWebAddress(std::string address) {
  webAddress = std::move(address);
  LoadDatabases();
}

void Content::LoadDatabases() {
  Publish<config::GameConfig>(&CompareResults);
  Publish<songconfig::SongConfig>();
  Publish<assetspatch::AssetsPatchConfig>();
  Publish<sharedlang::LangConfig>();
  Publish<noxaudio::AudioConfig>();
  Publish<common::notification::config::NotificationConfig>();
  Publish<scaling::ScalingConfig>();
  Publish<fontfallbackconfig::FontFallbackConfig>();
  Publish<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>();
  Publish<liveopsprofileiconconfig::LiveOpsProfileIconConfig>();
  Publish<liveopstrackskinconfig::LiveOpsTrackSkinConfig>();
  Publish<liveopsemojiconfig::LiveOpsEmojiConfig>();
  Publish<remoteconfig::RemoteConfig>();

  // The server sends these databases to the game at each session's start.
  Load<newsfeed::NewsFeed>();
  Load<liveopsbundleconfig::LiveOpsBundleConfig>();
  Load<liveopseventconfig::LiveOpsEventConfig>();
  Load<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>();
  Load<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>();
  Load<liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig>();

  // These databases stay on the server.
  Load<assets::AssetsConfig>();
  Load<beatmapsconfig::BeatmapsConfig>();  // has no rows, because the notes are files of their own
  Load<musickitconfig::MusicKitConfig>();
}

// Returns an empty database if the folder has none.
static Bytes ReadDatabase(const std::filesystem::path& folder, const TypeInfo& type) {
  return ReadFile(folder / "resources" / Concat(type.ShortName(), ".bytes")).value_or(Bytes());
}

static void ReplaceInTexts(ProtoItem& record, std::string_view text, std::string_view replacement) {
  const auto replaceInFields = [&](const TypeInfo& type) {
    for (const FieldInfo& field : type.fields) {
      char* at = reinterpret_cast<char*>(&record) + field.offset;
      const bool isSingle = field.form == FieldForm::Single;
      if (field.kind == FieldKind::String) {
        auto* texts = reinterpret_cast<std::string*>(isSingle ? at : field.vector->data(at));
        for (std::string& each : std::span(texts, isSingle ? 1 : field.vector->size(at)))
          if (each.find(text) != std::string::npos) each = ReplaceInsensitive(each, text, replacement);
      } else if (field.kind == FieldKind::Item && isSingle) {
        if (ProtoItem* item = reinterpret_cast<AnyPtr*>(at)->Get()) ReplaceInTexts(*item, text, replacement);
      } else if (field.kind == FieldKind::Item) {
        const auto& list = *reinterpret_cast<AnyList*>(at);
        for (std::size_t i = 0; i < list.size(); ++i) ReplaceInTexts(*list.Item(i).Get(), text, replacement);
      }
    }
  };
  const TypeInfo& type = record.Type();
  if (type.base) replaceInFields(*type.base);
  replaceInFields(type);
}

template <class Database>
Ptr<Database> Content::Load() const {
  constexpr std::string_view kServed = "served://";
  const Bytes bytes = ReadDatabase(servedFolder, Database::info);
  DefaultRoot().Unregister(Database::info);
  const Ptr<Database> database = FromBytes<Database>(bytes);
  const bool containsAddress = !std::ranges::search(bytes, kServed).empty();
  if (containsAddress && !webAddress.empty()) ReplaceInTexts(*database, kServed, webAddress);
  return database;
}

template <class Database>
void Content::Publish(void (*change)(Database&)) {
  Published& entry = published[std::string(Database::info.ShortName())];
  const Ptr<Database> database = Load<Database>();
  entry.shipped = ReadDatabase(shippedFolder, Database::info);
  entry.shippedChecksum = ChecksumCalculator::Calc(entry.shipped);
  entry.version = database->version = "local-" + ChecksumCalculator::Calc(ToBytes(*database)).substr(0, 8);
  if (change) change(*database);
  entry.bytes = ToBytes(*database);
  entry.checksum = ChecksumCalculator::Calc(entry.bytes);
}

void Content::AttachNotes(const config::BeatmapTemplate* song) const {
  config::BeatmapVariant* variant = logic::GetBeatmapVariant(song);
  if (!variant || variant->InteractionsReference()) return;
  for (const std::filesystem::path& folder : {shippedFolder / "resources/Managed", servedFolder / "assets"})
    if (const auto bytes = ReadFile(folder / (variant->InteractionsAsset_id + ".bytes")))
      return variant->set_InteractionsReference(FromBytes<beatmapsconfig::BeatmapInteractionsTemplate>(*bytes).get());
}

std::string Content::PublishTextsFor(const Player& player) {
  const std::string usualName(sharedlang::LangConfig::info.ShortName());
  const ContentVariants variants = ContentVariantsOf(*DefaultRoot().GetDb<remoteconfig::RemoteConfig>(), player);
  if (variants.empty()) return usualName;
  std::string suffix;
  for (const auto& [label, variant] : variants) suffix += Concat(suffix.empty() ? "+" : ";", label);
  const std::string name = Concat(usualName, "-", ChecksumCalculator::Calc(Bytes(suffix.begin(), suffix.end())));
  if (published.contains(name)) return name;

  Published entry = published.at(usualName);
  DrovikRoot ownRoot;
  const auto texts = FromBytes<sharedlang::LangConfig>(entry.bytes, ownRoot);
  for (const auto& [label, variant] : variants) ApplyDiffs(*variant, *texts);
  texts->version += suffix;
  entry.version = texts->version;
  entry.bytes = ToBytes(*texts);
  entry.checksum = ChecksumCalculator::Calc(entry.bytes);
  published[name] = std::move(entry);
  return name;
}

std::optional<Bytes> Content::Download(const std::string& name) const {
  auto entry = published.find(name.substr(0, name.find('.')));
  // After a restart, the texts of a test exist again only when a list names them. The usual ones have another checksum,
  // and so the game asks for the list again.
  if (entry == published.end()) entry = published.find(name.substr(0, name.find('-')));
  if (entry == published.end() || databaseDelivery == Delivery::Refuse) return {};
  if (name.ends_with(".gz")) {
    Bytes whole = entry->second.bytes;
    if (databaseDelivery == Delivery::Damaged) whole.back() ^= 1;
    return net::NetworkUtils::Compress(whole);
  }
  if (!name.ends_with(".patch")) return {};
  Bytes patch = net::BinaryPatchUtil::Create(entry->second.shipped, entry->second.bytes, "bzip2");
  if (databaseDelivery != Delivery::Whole) patch.resize(patch.size() / 2);
  return patch;
}

// ---- The service

static List<ABTestUserAllocation> AllocationsOf(const Player& player) {
  List<ABTestUserAllocation> all;
  for (const auto& [test, variant] : player.allocations) {
    auto allocation = New<ABTestUserAllocation>();
    allocation->abTestId = test;
    allocation->variantId = variant;
    all.Add(allocation);
  }
  return all;
}

Ptr<cms::GetCMSMetaInfoResp> Content::MetaInfo(const cms::GetCMSMetaInfoReq& request, Batch& batch) {
  auto answer = New<cms::GetCMSMetaInfoResp>();
  PlaceInTests(*DefaultRoot().GetDb<remoteconfig::RemoteConfig>(), batch.player);
  for (const cms::model::CMSMetaInfo& has : request.clientCmsMetaInfos) {
    const std::string name =
        has.type == sharedlang::LangConfig::info.ShortName() ? PublishTextsFor(batch.player) : has.type;
    const auto entry = published.find(name);
    if (entry == published.end()) continue;
    auto info = New<cms::model::CMSMetaInfo>();
    info->type = has.type;
    info->version = entry->second.version;
    info->checksum = entry->second.checksum;
    info->contentUrl = Concat(webAddress, "cms/", name, ".gz");
    if (has.checksum == entry->second.shippedChecksum) info->patchUrl = Concat(webAddress, "cms/", name, ".patch");
    answer->serverCmsMetaInfos.Add(info);
  }
  answer->abTestUserAllocation = AllocationsOf(batch.player);
  return answer;
}

Ptr<cms::GetABTestsResp> Content::Tests(const cms::GetABTestsReq&, Batch& batch) {
  auto answer = New<cms::GetABTestsResp>();
  for (cms::model::ABTest& test : DefaultRoot().GetDb<remoteconfig::RemoteConfig>()->abTests)
    answer->abTests.Add(&test);
  answer->userAllocations = AllocationsOf(batch.player);
  answer->newUser = batch.player.profile.empty();
  return answer;
}

void Content::Allocate(const cms::AllocateABTestAudit& request, Batch& batch) {
  for (const ABTestUserAllocation& allocation : request.allocation)
    batch.player.allocations[allocation.abTestId] = allocation.variantId;
}

}  // namespace lumaro::server
