// Reads records that are written as JSON: presents, stored settings, entries of the developers' console. The first two
// bytes select the type.
#include "core/testing/Fuzz.h"
#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"
#include "model/all.h"

using namespace kestrun;

void Prepare(FuzzSeeds& seeds) {
  const auto all = AllRecords();
  for (const auto& [name, json] :
       {std::pair("com.kestrun.config.CurrencyRewardTemplate",
                  R"({"_type":"com.kestrun.config.CurrencyRewardTemplate","Currency_id":1,"Amount":3})"),
        std::pair("com.kestrun.vantor.model.MyProfileTO", R"({"name":"Anna"})")}) {
    const auto index = std::ranges::find(all, std::string_view(name), [](const TypeInfo* type) { return type->name; });
    const auto place = static_cast<std::size_t>(index - all.begin());
    seeds.Add(Concat(std::string{char(place), char(place >> 8)}, json));
  }
}

void Try(FuzzInput input) {
  if (input.size() < 2) return;
  const auto all = AllRecords();
  const TypeInfo& type = *all[(input[0] | input[1] << 8) % all.size()];
  DrovikRoot root;
  const Ptr<ProtoItem> record = DrovikJson::Deserialize(TextOf(input.subspan(2)), type, root);
  ToBytes(*record);
  DrovikJson::Serialize(*record);
}
