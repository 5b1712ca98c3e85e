#include "ContentSources.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <limits>
#include <optional>
#include <regex>
#include <sstream>

#include "core/objects/EnumName.h"
#include "core/text/Concat.h"
#include "data/ConfigUtils.h"
#include "game/frontend/news/sections/NewsfeedActionButtonAction.h"

// Each object that was read from a file has this member. It holds the file and line of each field, and under "" those
// of the object itself.
static constexpr const char* kLines = "_lines";

struct ContentSources::Spot {
  std::string line, path;  // rows that a tool creates have no line, but the name of their source
  Spot operator/(const std::string& name) const { return {line, path.empty() ? name : path + "." + name}; }
  Spot operator[](std::size_t index) const { return {line, path + "[" + std::to_string(index) + "]"}; }
  // Returns the same path with the line of an object, or of one of its fields.
  Spot At(const Json& object, const std::string& field = "") const {
    if (!object.is_object() || !object.contains(kLines)) return *this;
    const Json& lines = object[kLines];
    return {lines.value(field, lines.at("").get<std::string>()), path};
  }
  std::string Text() const { return line + ": " + path; }
};

namespace {

std::string TextIn(const std::filesystem::path& path) {
  std::ifstream file(path);
  return std::string(std::istreambuf_iterator<char>(file), {});
}

bool IsWhole(const std::string& type) {
  return type == "i32" || type == "u32" || type == "z32" || type == "i64" || type == "u64" || type == "z64";
}

// Returns true if the game can store the value in a field of this type.
bool Fits(const Json& value, const std::string& type) {
  if (type == "str") return value.is_string();
  if (type == "guid") {
    const auto isHex = [](unsigned char c) { return std::isxdigit(c) != 0; };
    return value.is_string() && std::ranges::count_if(value.get_ref<const std::string&>(), isHex) >= 32;
  }
  if (type == "bool") return value.is_boolean();
  if (type == "f32" || type == "f64") return value.is_number();
  if (!IsWhole(type)) return true;
  if (!value.is_number_integer()) return false;
  if (type == "u32") return value >= 0 && value <= std::numeric_limits<std::uint32_t>::max();
  if (type.ends_with("64")) return true;
  return value >= std::numeric_limits<std::int32_t>::min() && value <= std::numeric_limits<std::int32_t>::max();
}

bool IsKindOf(const Record& record, const std::string& name) {
  return record.name == name || (record.base && IsKindOf(*record.base, name));
}

struct Needed {
  const char* kind;
  const char* field;
  bool mayBe0 = false;
};
// Without these fields, players would read "0 gems", a price would be "Free" by mistake or end the session of whoever
// pays it, an event would have no songs, no rewards or no end, and a prize wheel, a bundle or a box of cards would have
// nothing to give.
constexpr Needed kNeeded[] = {
    {"CurrencyRewardTemplate", "Amount"},
    {"CurrencyAmountTO", "currency"},
    {"CurrencyAmountTO", "amount", /*mayBe0=*/true},
    {"SkuMappingGameCurrency", "currency"},
    {"CardRewardTemplate", "amount"},
    {"CaseSettings", "cardPickers"},
    {"SeasonLevelRewardTemplate", "NumLevels"},
    {"BaseLiveOpsEventTemplate", "endTime"},
    {"LiveOpsSongShuffleEventTemplate", "numSongs"},
    {"LiveOpsLeaderboardEventTemplate", "numAttempts"},
    {"LiveOpsLeaderboardEventTemplate", "segments"},
    {"LiveOpsLeaderboardEventTemplate", "rewardTiers"},
    {"LiveOpsLeaderboardEventTemplate", "gachaRewards"},
    {"LiveOpsLeaderboardEventSegement", "beatmaps"},
    {"LiveOpsTotaliserEventTemplate", "rewards"},
    {"LiveOpsTotaliserEventTemplate", "songSelectionCriteria"},
    {"EventSongSelectionCriteria", "numSongs"},
    {"EventSongSelectionCriteria", "selectionGroupSet"},
    {"TieredGachaRewardsSet", "repeatableTiers"},
    {"TieredGachaRewardTier", "rewards"},
    {"BaseRewardCollectionTemplate", "Rewards"},
    {"CardsLiveOpsBundleTemplate", "rewards"},
    {"CuratedLiveOpsBundleTemplate", "rewards"},
    {"GenericLiveOpsBundleTemplate", "rewards"},
    {"LiveOpsDynamicGachaBundleDataSetCollection", "dataSets"},
    {"QuestionnaireQuestionTemplate", "answers"}};

// The tables in which these kinds work. In all others, the player would see an empty frame, or get nothing for the
// price.
constexpr std::pair<const char*, std::string_view> kOnlyIn[] = {
    {"FeaturedSongRewardTemplate", "IAPTemplates Purchasables"},
    {"SeasonPremiumPassRewardTemplate", "IAPTemplates Purchasables"},
    {"SeasonLevelRewardTemplate", "IAPTemplates Purchasables TourPassBoosterTemplates"},
    {"VenueRewardTemplate", "StarMilestones"}};

// Kinds that are of no use to the player, with what an author can do.
struct Useless {
  const char* kind;
  std::string_view tables;  // empty: everywhere
  const char* remedy;
};
constexpr Useless kUseless[] = {
    {"LiveOpsBundleRewardTemplate", "",
     "gives nothing while its bundle is not on sale: name the bundle's rewards instead"},
    {"SeasonSongRewardTemplate", "LiveOpsBundles LiveOpsDynamicGachaBundleDataSetCollections",
     "gets lost in a bundle: use a GachaBoxRewardTemplate"},
    {"WishlistLiveOpsBundleTemplate", "", "is never sold: use a GenericLiveOpsBundleTemplate"},
    {"GKIDInterstitialActionTemplate", "", "does nothing: use a GoToAccountBindingsInterstitialActionTemplate"},
    {"PictureStory", "", "is never shown: use a ContentStory"},
    {"ThemedTextStory", "", "is never shown: use a ContentStory"}};

// Returns whether one of the tables contains the place, such as "StarMilestones[2].reward".
bool IsInside(std::string_view tables, std::string_view path) {
  const std::string_view table = path.substr(0, path.find_first_of("[."));
  return (" " + std::string(tables) + " ").find(" " + std::string(table) + " ") != std::string::npos;
}

// The whole numbers that may be less than 0, besides colours. -1 means "all" or "no limit".
constexpr std::string_view kSigned[] = {
    "BeatmapCount",  "scoreCutOff3dp", "CategoryOrdering",  "NumericMinimumValueMS",     "TimeOffset",
    "allowedPerDay", "sortOrder",      "maxNumPerInterval", "maxNumPerSession",          "order",
    "maxShowCount",  "MaxChoices",     "PullCount",         "maxIncompleteSongsAllowed", "MaxLength",
    "ValueDelta",    "SortOrder"};

bool MayBeNegative(const Field& field) {
  const auto has = [&](const char* part) { return field.name.find(part) != std::string::npos; };
  return field.type.starts_with("z") || has("olor") || has("olour") || has("tint") || has("Tint") ||
         std::ranges::find(kSigned, field.name) != std::end(kSigned);
}

constexpr const char* kNoWeight = "can never be drawn, because no weight is above 0";

bool IsNothing(const Json& value) { return value.empty() || value == 0; }

// Some records are drawn by their weight. The player's game fails if none of them has one.
bool DrawsNothing(const Json& rows, const Record* kind) {
  constexpr const char* kChances[] = {"weight", "pickWeight", "fixedPickProbability"};
  const auto isDrawn = [kind](const char* chance) { return FieldCalled(*kind, chance) != nullptr; };
  const auto canBeDrawn = [&](const Json& row) {
    return std::ranges::any_of(kChances, [&](const char* chance) { return row.contains(chance) && row[chance] > 0; });
  };
  return kind && !rows.empty() && std::ranges::any_of(kChances, isDrawn) && std::ranges::none_of(rows, canBeDrawn);
}

// A season counts the points of each level from the last one on. An event gives no points beyond its last reward.
bool Rises(const Json& rows, const char* field) {
  const auto pointsOf = [field](const Json& row) { return row.is_object() ? row.value(field, Json(0)) : Json(0); };
  for (std::size_t i = 1; i < rows.size(); ++i)
    if (pointsOf(rows[i]) <= pointsOf(rows[i - 1])) return false;
  return true;
}

// The player could never go on.
bool AsksForTooMuch(const Json& question, const Record& kind) {
  if (kind.name != "QuestionnaireQuestionTemplate" || !question.contains("multiChoiceSettings")) return false;
  const Json& settings = question["multiChoiceSettings"];
  const Json least = settings.value("MinChoices", Json(0)), most = settings.value("MaxChoices", Json(0));
  return least > question.value("answers", Json::array()).size() || (most >= 0 && least > most);
}

}  // namespace

Json ReadWithLines(const std::filesystem::path& path, const std::string& shown) {
  const std::string text = TextIn(path);
  std::istringstream file(text);
  int line = 1;
  std::ptrdiff_t counted = 0;
  std::vector<Json> open;  // the lines in each object that has not ended yet
  const auto remember = [&](int, Json::parse_event_t event, Json& parsed) {
    if (event == Json::parse_event_t::object_end) {
      parsed[kLines] = std::move(open.back());
      open.pop_back();
      return true;
    }
    const bool isObject = event == Json::parse_event_t::object_start;
    if (!isObject && event != Json::parse_event_t::key) return true;
    const std::ptrdiff_t read = file.tellg();
    line += static_cast<int>(std::count(text.begin() + counted, text.begin() + read, '\n'));
    counted = read;
    if (isObject) open.push_back(Json::object());
    open.back()[isObject ? "" : parsed.get<std::string>()] = shown + ": line " + std::to_string(line);
    return true;
  };
  return Json::parse(file, remember, /*allow_exceptions=*/true, /*ignore_comments=*/true);
}

std::string PlaceOf(const Json& object) { return object.at(kLines).at("").get<std::string>(); }

const Record* DatabaseCalled(const Schema& schema, const std::string& name) {
  for (auto& record : schema.records)
    if (record->kind == Record::Database && record->name == name) return record.get();
  return nullptr;
}

const Field* FieldCalled(const Record& record, const std::string& name) {
  if (record.base)
    if (auto* field = FieldCalled(*record.base, name)) return field;
  for (auto& field : record.fields)
    if (field.name == name) return &field;
  return nullptr;
}

const Record& KindOf(const Json& object, const Record& declared) {
  const auto kind = object.find("_type");
  if (kind != object.end())
    for (const Record* sub : declared.subTypes)
      if (*kind == sub->name || *kind == sub->FullName()) return *sub;
  return declared;
}

std::uint32_t ContentSources::NumberOf(const std::string& name) { return kestrun::ConfigUtils::IdOfRow(name); }

void ContentSources::Complain(const Spot& spot, const std::string& what) { Complain(spot.Text(), what); }

// A row that repeats has the same mistake each time.
void ContentSources::Complain(const std::string& place, const std::string& what) {
  static const std::regex kIndex(R"(\[\d+\])");
  if (toldPlaces.insert(std::regex_replace(place, kIndex, "")).second) mistakes.push_back(place + ": " + what);
}

static void Amend(Json& value, const Json& amendment) {
  if (value.is_object() && amendment.is_object()) {
    for (auto& [name, field] : amendment.items()) Amend(value[name], field);
  } else if (value.is_array() && amendment.is_array()) {
    for (const Json& element : amendment) {
      auto isSameRow = [&](const Json& row) {
        return element.contains("id") && row.contains("id") && row["id"] == element["id"];
      };
      const auto row = std::find_if(value.begin(), value.end(), isSameRow);
      if (row == value.end()) value.push_back(element);
      else Amend(*row, element);
    }
  } else {
    value = amendment;
  }
}

void ContentSources::ReadFolder(const std::filesystem::path& folder, const std::filesystem::path& amendments) {
  std::map<std::filesystem::path, Json> files;  // by their path in the folder
  for (const std::filesystem::path& root : {folder, amendments}) {
    if (root.empty()) continue;
    for (auto& entry : std::filesystem::recursive_directory_iterator(root)) {
      const std::filesystem::path file = entry.path().lexically_relative(root);
      if (file.extension() != ".json" || !DatabaseCalled(schema, file.parent_path())) continue;
      const std::string shown = entry.path().lexically_relative(folder.parent_path());
      try {
        Amend(files[file], ReadWithLines(entry.path(), shown));
      } catch (const Json::exception& error) {
        mistakes.push_back(shown + ": " + error.what());
      }
    }
  }
  for (const auto& [file, tables] : files) {
    const std::string shown = folder.filename() / file;
    try {
      Add(file.parent_path(), tables, shown);
    } catch (const Json::exception& error) {
      mistakes.push_back(shown + ": " + error.what());
    }
  }
}

static bool Repeats(const Json& row) {
  const auto has = [](const Json& object, std::initializer_list<const char*> names) {
    return std::ranges::all_of(names, [&](const char* name) { return object.contains(name); });
  };
  return has(row, {"_repeat", "id", "startTime", "endTime"}) && has(row["_repeat"], {"every", "times"});
}

// Returns what would remove the row, end it before its time, write it too often, or not change it as its author meant.
static std::string MistakeOfRepeat(const Json& row) {
  constexpr int kMostTimes = 10'000;
  const Json& repeat = row["_repeat"];
  for (const auto& [name, value] : repeat.items())
    if (name != "every" && name != "times" && name != "counting" && name != "cycle" && name != kLines)
      return "has no \"" + name + "\"";
  if (const std::string number = repeat.value("counting", ""); !number.empty() && !row.contains(number))
    return "counts \"" + number + "\", which the row does not have";
  const Json cycle = repeat.value("cycle", Json::object());
  for (const auto& [name, values] : cycle.items())
    if (name != kLines && (!values.is_array() || values.empty())) return "needs a list of values for \"" + name + "\"";
  const Json &every = repeat["every"], &times = repeat["times"];
  for (const Json* number : {&every, &times, &row["startTime"], &row["endTime"]})
    if (!number->is_number_integer()) return number->dump() + " is no whole number";
  if (times < 1 || times > kMostTimes) return core::Concat(R"("times" is from 1 to )", kMostTimes);
  const auto duration = row["endTime"].get<std::int64_t>() - row["startTime"].get<std::int64_t>();
  return every < std::max<std::int64_t>(duration, 1) ? R"("every" is shorter than the time from start to end)" : "";
}

// Repeated rows get new ids: "fair", "fair-2", "fair-3". "cycle" has the values that some fields take in turn.
static Json WithRepeats(const Json& table) {
  if (!table.is_array()) return table;
  Json rows = Json::array();
  for (Json row : table) {
    if (!Repeats(row)) {
      rows.push_back(row);
      continue;
    }
    const Json repeat = row["_repeat"];
    const std::string id = row.at("id");
    row.erase("_repeat");
    Json cycle = repeat.value("cycle", Json::object());
    cycle.erase(kLines);
    for (int turn = 1; turn <= repeat.at("times").get<int>(); ++turn) {
      for (const auto& [name, values] : cycle.items())
        row[name] = values.at(static_cast<std::size_t>(turn - 1) % values.size());
      rows.push_back(row);
      row["id"] = id + "-" + std::to_string(turn + 1);
      for (const char* time : {"startTime", "endTime"})
        row[time] = row.at(time).get<std::int64_t>() + repeat.at("every").get<std::int64_t>();
      if (const std::string number = repeat.value("counting", ""); !number.empty())
        row[number] = row.at(number).get<int>() + 1;
    }
  }
  return rows;
}

static bool IsTime(const Field& field) { return field.type == "date" || field.type == "span"; }

static std::string StoredName(const Field& field) {
  return field.name + (field.isReference ? "_id" : IsTime(field) ? "Msecs" : "");
}

void ContentSources::Add(const std::string& database, const Json& tables, const std::string& from) {
  parts.push_back({database, tables, from});
  const Record* record = DatabaseCalled(schema, database);
  if (!record) return mistakes.push_back(from + ": there is no database " + database);
  Json& whole = databases.try_emplace(database, Json::object()).first->second;
  Spot spot{from, ""};
  for (auto& [name, written] : tables.items()) {
    if (name == kLines) continue;
    const Field* field = FieldCalled(*record, name);
    const Spot at = (spot / name).At(tables, name);
    const std::size_t mistakesBefore = mistakes.size();
    for (std::size_t i = 0; written.is_array() && i < written.size(); ++i)
      if (const std::string mistake = Repeats(written[i]) ? MistakeOfRepeat(written[i]) : ""; !mistake.empty())
        Complain((at[i] / "_repeat").At(written[i], "_repeat"), mistake);
    if (mistakes.size() > mistakesBefore) continue;
    const Json value = WithRepeats(written);
    if (!field) {
      Complain(at, "no such table in " + database);
      continue;
    }
    Json translated = TranslateValue(value, *field, at);
    const std::string stored = StoredName(*field);
    if (!whole.contains(stored)) whole[stored] = std::move(translated);
    else if (field->isTable)
      for (auto& row : translated) whole[stored].push_back(row);
    else AddToSetting(whole[stored], translated, at);
    if (!field->isTable || !value.is_array()) continue;
    for (std::size_t i = 0; i < value.size(); ++i) {
      if (!value[i].is_object()) continue;
      const Spot row = at[i].At(value[i], "id");
      const Field* key = field->item->Key();
      if (!value[i].contains("id")) {
        if (key) Complain(row, "needs an \"id\"");
        continue;
      }
      std::string id = Id(value[i]["id"], key ? key->type : "str", row / "id").dump();
      if (!rows.emplace(database + "." + name + " " + id, row.line).second)
        Complain(row, "the id " + value[i]["id"].dump() + " is taken");
    }
  }
}

// Needed because the game's sounds come from another file than its other settings.
void ContentSources::AddToSetting(Json& whole, const Json& more, const Spot& spot) {
  if (!whole.is_object() || !more.is_object()) return Complain(spot, "is said in two files");
  for (auto& [name, value] : more.items()) {
    if (whole.contains(name)) Complain(spot / name, "is said in two files");
    whole[name] = value;
  }
}

Json ContentSources::Setting(const std::string& database, const std::string& name) const {
  auto found = databases.find(database);
  return found == databases.end() ? Json::object() : found->second.value(name, Json::object());
}

Json ContentSources::TakeLastRow(const std::string& database, const std::string& table) {
  Json& all = databases.at(database).at(table);
  Json row = std::move(all.back());
  all.erase(all.size() - 1);
  if (all.empty()) databases.erase(database);
  return row;
}

bool ContentSources::HasRow(const std::string& database, const std::string& table, const std::string& name) const {
  return rows.contains(core::Concat(database, ".", table, " ", NumberOf(name)));
}

std::string ContentSources::LineOfRow(const std::string& table, const std::string& id) const {
  return rows.at(table + " " + Json(id).dump());
}

static bool BeginsWithBox(const Json& rewards) {
  if (!rewards.is_array() || rewards.empty() || !rewards[0].is_object()) return true;  // has other mistakes
  const Json reward = rewards[0].value("reward", Json());
  return reward.is_object() && reward.value("_type", Json()) == "GachaBoxRewardTemplate";
}

Json ContentSources::Translate(const Json& value, const Record& declared, const Spot& around) {
  const Spot spot = around.At(value);
  if (!value.is_object()) {
    Complain(spot, "a " + declared.name + " is written in { }");
    return {};
  }
  const Record* record = &KindOf(value, declared);
  Json result = Json::object();
  if (auto kind = value.find("_type"); kind != value.end()) {
    if (record == &declared) Complain(spot, "no kind of " + declared.name + " is called " + kind->dump());
    result["_type"] = record->FullName();
  } else if (declared.isFamily) {
    Complain(spot, "needs \"_type\": which kind of " + declared.name);
  }
  for (auto& [name, inner] : value.items()) {
    if (name == "_type" || name == kLines) continue;
    const Field* field = FieldCalled(*record, name);
    const Spot at = (spot / name).At(value, name);
    if (!field) {
      Complain(at, name == "_repeat" ? R"(needs "every", "times", and the row's "id", "startTime" and "endTime")"
                                     : "a " + record->name + " has no such field");
      continue;
    }
    result[StoredName(*field)] = TranslateValue(inner, *field, at);
  }
  for (const auto& [kind, field, mayBe0] : kNeeded)
    if (IsKindOf(*record, kind) && (!value.contains(field) || (!mayBe0 && IsNothing(value[field]))))
      Complain(spot, core::Concat("needs \"", field, mayBe0 ? "\", which can be 0" : "\", which cannot be 0 or empty"));
  for (const auto& [kind, tables] : kOnlyIn)
    if (record->name == kind && !IsInside(tables, spot.path))
      Complain(spot, core::Concat("a ", kind, " works only in ", tables));
  for (const auto& [kind, tables, remedy] : kUseless)
    if (record->name == kind && (tables.empty() || IsInside(tables, spot.path)))
      Complain(spot, core::Concat("a ", kind, " ", remedy));
  if (AsksForTooMuch(value, *record))
    Complain(spot, R"("MinChoices" is higher than "MaxChoices" or the number of answers)");
  if (value.contains("startTime") && value.contains("endTime") && value["startTime"] >= value["endTime"])
    Complain(spot, "ends before it starts");
  if (IsKindOf(*record, "LiveOpsTotaliserEventTemplate") && !Rises(value.value("rewards", Json()), "countRequired"))
    Complain((spot / "rewards").At(value, "rewards"), R"("countRequired" must rise from reward to reward)");
  if (IsKindOf(*record, "TotaliserTemplate") && !BeginsWithBox(value.value("rewards", Json())))
    Complain((spot / "rewards").At(value, "rewards"),
             "must begin with a GachaBoxRewardTemplate, which the game shows as a song");
  if (value.contains("fixedCards") && IsNothing(value.value("fixedOptions", Json())))
    Complain(spot, "needs \"fixedOptions\" for its \"fixedCards\"");
  if (IsKindOf(*record, "CurrencyRewardTemplate"))
    currencyRewards.push_back({result.value("Currency_id", Json()), spot.Text()});
  // Stores the written name as a label for people, because the id becomes a number.
  if (auto id = value.find("id");
      id != value.end() && id->is_string() && !value.contains("idLabel") && FieldCalled(*record, "idLabel"))
    result["idLabel"] = *id;
  return result;
}

Json ContentSources::TranslateValue(const Json& value, const Field& field, const Spot& spot) {
  const bool isList = field.form != Field::Single || field.isTable;
  if (isList && !value.is_array()) {
    Complain(spot, "is a list, written in [ ]");
    return Json::array();
  }
  if (!field.isTable && !field.isReference && DrawsNothing(isList ? value : Json::array({value}), field.item))
    Complain(spot, kNoWeight);
  if (!isList) return TranslateElement(value, field, spot);
  const bool isSeason = field.item && !field.isReference && field.item->name == "LiveOpsSeasonLevel";
  if (isSeason && !Rises(value, "pointsRequired")) Complain(spot, R"("pointsRequired" must rise from level to level)");
  Json list = Json::array();
  for (std::size_t i = 0; i < value.size(); ++i) list.push_back(TranslateElement(value[i], field, spot[i]));
  return list;
}

Json ContentSources::Id(const Json& value, const std::string& type, const Spot& spot) {
  if (IsWhole(type) && value.is_string()) return NumberOf(value);
  if (!Fits(value, type))
    Complain(spot, value.dump() + (type == "guid" ? " has no 32 hexadecimal digits" : " is no id"));
  return value;
}

// As milliseconds, these numbers would be dates of 1970 to 1973.
static bool IsInSeconds(const Json& date) { return date >= 1'000'000'000 && date < 100'000'000'000; }

// Other addresses would show an empty picture.
static bool HasUnknownScheme(const std::string& text) {
  const std::size_t end = text.find("://");
  if (end == std::string::npos || text.find_first_not_of("abcdefghijklmnopqrstuvwxyz") != end) return false;
  constexpr std::string_view kKnown[] = {"shipped", "served", "http", "https"};
  return std::ranges::find(kKnown, std::string_view(text).substr(0, end)) == std::end(kKnown);
}

// The titles of bundles can also be written out. "shop-bundle-night" is an id.
static bool IsTextId(const std::string& field, const std::string& text) {
  const bool looksLikeId = text.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789-") == std::string::npos;
  return !text.empty() && (field.ends_with("Txt") || (field == "title" && looksLikeId && text.find('-') != text.npos));
}

// Returns the action that a button of a news story names.
static std::optional<std::string_view> ActionIn(const std::string& field, std::string_view text) {
  constexpr std::string_view kPrefix = "action:";
  if (text.starts_with(kPrefix)) return text.substr(kPrefix.size());
  return field == "action" ? std::optional(text) : std::nullopt;
}

// News may only ask for the requirements of this setting.
static constexpr const char* kNewsRequirements = "GameConfig.NewsFeedConfig.LiveOpsRequirements ";

// Some texts name a row. Returns it as "GameConfig.Currencies 1234".
static std::string RowNamedIn(const Field& field, const std::string& text) {
  constexpr std::string_view kGift = "deeplinkreward:";
  if (text.starts_with(kGift))
    return "LiveOpsDeeplinkRewardConfig.LiveOpsDeeplinkRewards " + Json(text.substr(kGift.size())).dump();
  return field.name == "requirements" ? kNewsRequirements + Json(text).dump() : "";
}

Json ContentSources::TranslateElement(const Json& value, const Field& field, const Spot& spot) {
  if (value.is_null()) {
    Complain(spot, "is null. Leave the field out");
    return value;
  }
  if (field.isReference) {
    Json id = Id(value, field.item->Key()->type, spot);
    references.push_back({field.target + " " + id.dump(), value.dump(), spot.Text()});
    return id;
  }
  if (field.item) return Translate(value, *field.item, spot);
  if (field.enumeration) {
    for (auto& known : field.enumeration->values)
      if (value == Json(known.name) || value == Json(known.number)) return known.number;
    Complain(spot, value.dump() + " is no " + field.enumeration->name);
    return 0;
  }
  if (field.name == "id") return Id(value, field.type, spot);
  if (IsTime(field) && !value.is_number_integer()) Complain(spot, value.dump() + " is no number of milliseconds");
  if (field.type == "date" && IsInSeconds(value)) Complain(spot, value.dump() + " is in seconds. Add 000");
  if (!Fits(value, field.type)) Complain(spot, value.dump() + " does not fit a field of type " + field.type);
  else if (IsWhole(field.type) && value < 0 && !MayBeNegative(field)) Complain(spot, "is less than 0");
  if (field.type != "str" || !value.is_string()) return value;
  const std::string text = value;
  if (text.starts_with("shipped://") || text.starts_with("served://images/")) pictures[text] = spot.Text();
  if (HasUnknownScheme(text)) Complain(spot, value.dump() + " begins like no address that the game knows");
  if (IsTextId(field.name, text))
    references.push_back({"LangConfig.translations " + value.dump(), value.dump(), spot.Text()});
  if (const std::string row = RowNamedIn(field, text); !row.empty())
    references.push_back({row, row.substr(row.find(' ') + 1), spot.Text()});
  if (const auto action = ActionIn(field.name, text);
      action && !core::EnumParse<lumaro::NewsfeedActionButtonAction>(*action))
    Complain(
        spot, value.dump() + " is no action. src/game/frontend/news/sections/NewsfeedActionButtonAction.h lists them");
  return value;
}

void ContentSources::ForgetContent() {
  parts.clear();
  databases.clear();
  references.clear();
  currencyRewards.clear();
}

// Without its fraction, a grade could not be reached on the songs of that difficulty.
void ContentSources::CheckGrades() {
  const Json grades = Setting("GameConfig", "Grades"), difficulties = Setting("SongConfig", "SongDifficulties");
  for (const Json& grade : grades) {
    const Json fractions = grade.value("requiredScoreFractions", Json::array());
    for (const Json& difficulty : difficulties) {
      const auto isFor = [&](const Json& fraction) {
        return fraction.value("Difficulty_id", Json()) == difficulty["id"];
      };
      if (std::ranges::none_of(fractions, isFor))
        Complain(rows.at("GameConfig.Grades " + grade["id"].dump()) + ": requiredScoreFractions",
                 "has none for " + difficulty["idLabel"].dump());
    }
  }
}

// The rules count the stars of all songs anew after each song, so others would vanish.
void ContentSources::CheckStars() {
  const Json stars = Setting("GameConfig", "CommonCurrencies").value("StarsCurrency_id", Json());
  for (const auto& [currency, place] : currencyRewards)
    if (!stars.is_null() && currency == stars) Complain(place, "gives stars, but only songs can give them");
}

std::map<std::string, Json> ContentSources::Finish() {
  if (!mistakes.empty()) return databases;  // a file that cannot be read hides the names of all its rows
  for (const auto& record : schema.records) {
    for (const Field& field : record->fields) {  // a table's rows can come from several files
      const auto database = databases.find(record->name);
      if (!field.isTable || database == databases.end()) continue;
      const Json table = database->second.value(field.name, Json::array());
      if (!DrawsNothing(table, field.item)) continue;
      const std::string firstRow = record->name + "." + field.name + " " + table.at(0).at("id").dump();
      Complain(rows.at(firstRow) + ": " + field.name, kNoWeight);
    }
  }
  CheckGrades();
  CheckStars();
  const Json news = Setting("GameConfig", "NewsFeedConfig");
  for (const Json& allowed : news.value("LiveOpsRequirements", Json::array()))
    rows.emplace(kNewsRequirements + allowed.at("requirement_id").dump(), "");
  for (auto& reference : references)
    if (!rows.contains(reference.table))
      Complain(reference.place,
               "there is no " + reference.id + " in " + reference.table.substr(0, reference.table.find(' ')));
  return databases;
}
