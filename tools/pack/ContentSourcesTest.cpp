#include "ContentSources.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

namespace {

class Sources : public testing::Test {
 protected:
  Sources() {
    std::istringstream text(R"(namespace com.kestrun.test
enum Mood { Sad=0 Happy=1 }
family Gift
sub 2 Coins : Gift
  1 currency ref Shop.Currencies
  2 amount   i32
  3 lasts    span
sub 3 CurrencyRewardTemplate : Gift
  1 Amount i32
sub 4 Wheel : Gift
  1 prizes Prize[]
sub 5 VenueRewardTemplate : Gift
  1 lasts span
sub 6 SeasonSongRewardTemplate : Gift
  1 lasts span
sub 7 LiveOpsBundleRewardTemplate : Gift
  1 lasts span
record CurrencyAmountTO
  1 currency ref Shop.Currencies
  2 amount   i32 always
record Prize
  1 weight i32
record Box
  1 id         u32 always
  2 pickWeight i32
record Currency
  1 id      u32 always
  2 idLabel str
  3 mood    Mood
record Sale
  1 id        u32 always
  2 idLabel   str
  3 startTime date
  4 endTime   date
  5 nameTxt   str
  6 picture   str
  7 action    str
  8 price     i32
  9 tint      i32
  10 url      str
  11 levels   LiveOpsSeasonLevel[]
record LiveOpsSeasonLevel
  1 pointsRequired i32
record Milestone
  1 id     u32 always
  2 reward Gift
record TotaliserTemplate
  1 id      u32 always
  2 rewards Milestone[]
record QuestionnaireQuestionTemplate
  1 id                  u32 always
  2 answers             str[]
  3 multiChoiceSettings Choices
record Choices
  1 MinChoices i32
  2 MaxChoices z32
database Shop
  5 StarMilestones table[] Milestone
  6 LiveOpsBundles table[] Milestone
  7 Questions      table[] QuestionnaireQuestionTemplate
  8 RowsOfAds      table[] TotaliserTemplate
  1 Currencies table[] Currency
  2 welcome    Gift
  3 Sales      table[] Sale
  4 Boxes      table[] Box
  9 fee        CurrencyAmountTO
  10 main      ref Shop.Currencies
)");
    schema.Read("test.model", text);
    schema.Resolve();
    EXPECT_TRUE(schema.mistakes.empty()) << schema.mistakes.front();
  }
  std::string FirstMistake(const char* shop) {
    ContentSources sources(schema);
    sources.Add("Shop", Json::parse(shop), "shop.json");
    sources.Finish();
    return sources.mistakes.empty() ? "" : sources.mistakes.front();
  }
  Schema schema;
};

TEST_F(Sources, NamesBecomeTheNumbersOfTheirRows) {
  ContentSources sources(schema);
  sources.Add(
      "Shop",
      Json::parse(R"({"main": "gold", "welcome": {"_type": "Coins", "currency": "gold", "amount": 5, "lasts": 9}})"),
      "a.json");
  sources.Add("Shop", Json::parse(R"({"Currencies": [{"id": "gold", "mood": "Happy"}]})"), "b.json");
  Json shop = sources.Finish()["Shop"];
  EXPECT_TRUE(sources.mistakes.empty());
  EXPECT_EQ(shop["Currencies"][0].dump(),
            Json({{"id", ContentSources::NumberOf("gold")}, {"mood", 1}, {"idLabel", "gold"}}).dump());
  EXPECT_EQ(shop["welcome"]["currency_id"], shop["Currencies"][0]["id"]);
  EXPECT_EQ(shop["main_id"], shop["Currencies"][0]["id"]);
  EXPECT_EQ(shop["welcome"]["lastsMsecs"], 9) << "under another name the record would drop it without a word";
  EXPECT_EQ(shop["welcome"]["_type"], "com.kestrun.test.Coins");
}

TEST_F(Sources, ARowThatRepeatsComesLaterEachTimeUnderAnIdOfItsOwn) {
  ContentSources sources(schema);
  sources.Add(
      "Shop",
      Json::parse(
          R"({"Sales": [{"id": "fair", "startTime": 10, "endTime": 15, "_repeat": {"every": 100, "times": 3}}]})"),
      "a.json");
  Json shop = sources.Finish()["Shop"];
  EXPECT_TRUE(sources.mistakes.empty());
  std::string sales;
  for (const Json& sale : shop["Sales"])
    sales += sale["idLabel"].get<std::string>() + " " + sale["startTimeMsecs"].dump() + "-" +
             sale["endTimeMsecs"].dump() + "; ";
  EXPECT_EQ(sales, "fair 10-15; fair-2 110-115; fair-3 210-215; ");
}

TEST_F(Sources, AnAmendmentChangesTheRowWithItsIdAndAddsOthers) {
  const std::filesystem::path folder = testing::TempDir() + "/amended-" + std::to_string(getpid());
  auto write = [&](const char* root, const char* text) {
    create_directories(folder / root / "Shop");
    std::ofstream(folder / root / "Shop/money.json") << text;
  };
  write("shipped", R"({"Currencies": [{"id": "gold", "mood": "Sad"}]})");
  write("served", R"({"Currencies": [{"id": "gems", "mood": "Sad"}, {"id": "gold", "mood": "Happy"}]})");
  ContentSources sources(schema);
  sources.ReadFolder(folder / "shipped", folder / "served");
  remove_all(folder);
  const Json currencies = sources.Finish().at("Shop").at("Currencies");
  EXPECT_TRUE(sources.mistakes.empty());
  ASSERT_EQ(currencies.size(), 2u);
  EXPECT_EQ(currencies[0]["idLabel"], "gold");
  EXPECT_NE(currencies[0]["mood"], currencies[1]["mood"]);
}

TEST_F(Sources, AMistakeInAFileIsToldWithItsLine) {
  const std::filesystem::path folder = testing::TempDir() + "/lines-" + std::to_string(getpid()) + "/content";
  auto write = [&](const char* file, const char* text) {
    create_directories((folder / file).parent_path());
    std::ofstream(folder / file) << text;
  };
  write("Shop/money.json", R"(// one comment
{
  "Sales": [
    {"id": "fair", "startTime": 1, "endTime": 2, "_repeat": {"every": 5, "times": 2}},
    {"id": "feast",
     "startTime": "soon"}],
  "Currencies": [{"id": "gold"},
    {"id": "gold"}, {"id": "gems",
      "mood": "Happy"}]
})");
  write("served/Shop/money.json", R"({"Currencies": [
  {"id": "gems", "mood": "Cross"}]})");
  ContentSources sources(schema);
  sources.ReadFolder(folder, folder / "served");
  remove_all(folder.parent_path());
  EXPECT_EQ(
      sources.mistakes,
      (std::vector<std::string>{
          R"(content/Shop/money.json: line 6: Sales[2].startTime: "soon" is no number of milliseconds)",
          R"(content/served/Shop/money.json: line 2: Currencies[2].mood: "Cross" is no Mood)",
          R"(content/Shop/money.json: line 8: Currencies[1]: the id "gold" is taken)"}));
}

TEST_F(Sources, AMistakeIsToldWithItsPlace) {
  const struct {
    const char* shop;
    const char* mistake;
  } cases[] = {
      {R"({"Currencies": [{"id": "gold", "colour": 1}]})",
       "shop.json: Currencies[0].colour: a Currency has no such field"},
      {R"({"Currencies": [{"id": "gold", "mood": "Cross"}]})", R"(shop.json: Currencies[0].mood: "Cross" is no Mood)"},
      {R"({"Currencies": [{"id": "gold"}, {"id": "gold"}]})", R"(shop.json: Currencies[1]: the id "gold" is taken)"},
      {R"({"Currencies": [{"mood": "Happy"}]})", R"(shop.json: Currencies[0]: needs an "id")"},
      {R"({"Currencies": {"id": "gold"}})", "shop.json: Currencies: is a list, written in [ ]"},
      {R"({"welcome": {"amount": 5}})", R"(shop.json: welcome: needs "_type": which kind of Gift)"},
      {R"({"welcome": {"_type": "Coins", "amount": "5"}})",
       R"(shop.json: welcome.amount: "5" does not fit a field of type i32)"},
      {R"({"welcome": {"_type": "Coins", "amount": 99999999999}})",
       "shop.json: welcome.amount: 99999999999 does not fit a field of type i32"},
      {R"({"welcome": {"_type": "Coins", "amount": -5}})", "shop.json: welcome.amount: is less than 0"},
      {R"({"welcome": {"_type": "CurrencyRewardTemplate"}})",
       R"(shop.json: welcome: needs "Amount", which cannot be 0 or empty)"},
      {R"({"Currencies": [{"id": "gold"}], "fee": {"currency": "gold", "amount": 0}})", ""},
      {R"({"Currencies": [{"id": "gold"}], "fee": {"currency": "gold"}})",
       R"(shop.json: fee: needs "amount", which can be 0)"},
      {R"({"fee": {"amount": 5}})", R"(shop.json: fee: needs "currency", which cannot be 0 or empty)"},
      {R"({"welcome": {"_type": "Wheel", "prizes": [{"weight": 0}, {}]}})",
       "shop.json: welcome.prizes: can never be drawn, because no weight is above 0"},
      {R"({"Boxes": [{"id": "small", "pickWeight": 0}, {"id": "big"}]})",
       "shop.json: Boxes: can never be drawn, because no weight is above 0"},
      {R"({"Sales": [{"id": "fair", "startTime": 15, "endTime": 10}]})", "shop.json: Sales[0]: ends before it starts"},
      {R"({"Sales": [{"id": "fair", "endTime": 10, "_repeat": {"every": 5, "times": 2}}]})",
       R"(shop.json: Sales[0]._repeat: needs "every", "times", and the row's "id", "startTime" and "endTime")"},
      {R"({"Sales": [{"id": "fair", "startTime": 5, "endTime": 10, "_repeat": {"every": 4, "times": 2}}]})",
       R"(shop.json: Sales[0]._repeat: "every" is shorter than the time from start to end)"},
      {R"({"Sales": [{"id": "fair", "startTime": 5, "endTime": 10, "_repeat": {"every": 9, "times": 130000000}}]})",
       R"(shop.json: Sales[0]._repeat: "times" is from 1 to 10000)"},
      {R"({"Sales": [{"id": "fair", "startTime": 5, "endTime": 10, "_repeat": {"every": 9, "times": 2, "cylce": {}}}]})",
       R"(shop.json: Sales[0]._repeat: has no "cylce")"},
      {R"({"Sales": [{"id": "fair", "startTime": 5, "endTime": 10,
           "_repeat": {"every": 9, "times": 2, "cycle": {"price": []}}}]})",
       R"(shop.json: Sales[0]._repeat: needs a list of values for "price")"},
      {R"({"Sales": [{"id": "fair", "startTime": 5, "endTime": 10,
           "_repeat": {"every": 9, "times": 2, "counting": "nubmer"}}]})",
       R"(shop.json: Sales[0]._repeat: counts "nubmer", which the row does not have)"},
      {R"({"Sales": [{"id": "fair", "price": -300}]})", "shop.json: Sales[0].price: is less than 0"},
      {R"({"Sales": [{"id": "fair", "tint": -300}]})", ""},
      {R"({"Sales": [{"id": "fair", "price": null}]})", "shop.json: Sales[0].price: is null. Leave the field out"},
      {R"({"Sales": [null]})", "shop.json: Sales[0]: is null. Leave the field out"},
      {R"({"Sales": [{"id": "fair", "levels": [{}, {"pointsRequired": 0}]}]})",
       R"(shop.json: Sales[0].levels: "pointsRequired" must rise from level to level)"},
      {R"({"Sales": [{"id": "fair", "url": "deeplinkreward:frst_news"}]})",
       R"(shop.json: Sales[0].url: there is no "frst_news" in LiveOpsDeeplinkRewardConfig.LiveOpsDeeplinkRewards)"},
      {R"({"Sales": [{"id": "fair", "startTime": 1798761600}]})",
       "shop.json: Sales[0].startTime: 1798761600 is in seconds. Add 000"},
      {R"({"Sales": [{"id": "fair", "nameTxt": "event-fiar"}]})",
       R"(shop.json: Sales[0].nameTxt: there is no "event-fiar" in LangConfig.translations)"},
      {R"({"Sales": [{"id": "fair", "picture": "shiped://fair"}]})",
       R"(shop.json: Sales[0].picture: "shiped://fair" begins like no address that the game knows)"},
      {R"({"Sales": [{"id": "fair", "action": "gotoshop"}]})",
       R"(shop.json: Sales[0].action: "gotoshop" is no action. )"
       "src/game/frontend/news/sections/NewsfeedActionButtonAction.h lists them"},
      {R"({"Sales": [{"id": "fair", "action": "GotoShop", "picture": "action:GotoEvents_Totaliser"}]})", ""},
      {R"({"welcome": {"_type": "Coins", "lasts": "1:00"}})",
       R"(shop.json: welcome.lasts: "1:00" is no number of milliseconds)"},
      {R"({"welcome": {"_type": "Coins", "currency": "gold"}})",
       R"(shop.json: welcome.currency: there is no "gold" in Shop.Currencies)"},
      {R"({"StarMilestones": [{"id": "harbour", "reward": {"_type": "VenueRewardTemplate"}}]})", ""},
      {R"({"welcome": {"_type": "VenueRewardTemplate"}})",
       "shop.json: welcome: a VenueRewardTemplate works only in StarMilestones"},
      {R"({"welcome": {"_type": "LiveOpsBundleRewardTemplate"}})",
       "shop.json: welcome: a LiveOpsBundleRewardTemplate gives nothing while its bundle is not on sale: name the bundle's "
       "rewards instead"},
      {R"({"welcome": {"_type": "SeasonSongRewardTemplate"}})", ""},
      {R"({"LiveOpsBundles": [{"id": "fair", "reward": {"_type": "SeasonSongRewardTemplate"}}]})",
       "shop.json: LiveOpsBundles[0].reward: a SeasonSongRewardTemplate gets lost in a bundle: use a GachaBoxRewardTemplate"},
      {R"({"Questions": [{"id": "genres", "answers": ["a", "b"], "multiChoiceSettings": {"MinChoices": 2, "MaxChoices": -1}}]})",
       ""},
      {R"({"Questions": [{"id": "genres", "answers": ["a"], "multiChoiceSettings": {"MinChoices": 2, "MaxChoices": -1}}]})",
       R"(shop.json: Questions[0]: "MinChoices" is higher than "MaxChoices" or the number of answers)"},
      {R"({"Questions": [{"id": "genres", "answers": ["a", "b"], "multiChoiceSettings": {"MinChoices": 2, "MaxChoices": 1}}]})",
       R"(shop.json: Questions[0]: "MinChoices" is higher than "MaxChoices" or the number of answers)"},
      {R"({"RowsOfAds": [{"id": "song", "rewards": [{"id": "first", "reward": {"_type": "Coins"}}]}]})",
       "shop.json: RowsOfAds[0].rewards: must begin with a GachaBoxRewardTemplate, which the game shows as a song"},
      {R"({"Prices": []})", "shop.json: Prices: no such table in Shop"}};
  for (auto& c : cases) EXPECT_EQ(FirstMistake(c.shop), c.mistake);
}

}  // namespace
