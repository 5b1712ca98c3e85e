#include "game/othergames/EngineEmbeddedDrovikItem.h"

#include <gtest/gtest.h>

#include "model/sharedlang.h"

namespace lumaro {

namespace {

class EmbeddedWords final : public EngineEmbeddedDrovikItem<sharedlang::LangStrings> {};

TEST(EmbeddedRecord, ComesBackInACopyAndHasAReplacementWhenItIsBroken) {
  auto* original = SceneObject::Create("original")->AddComponent<EmbeddedWords>();
  auto words = New<sharedlang::LangStrings>();
  words->value = "Play";
  original->SaveToJsonBlob(words.get());
  EXPECT_EQ(Instantiate(*original)->TypedItem()->value, "Play");

  original->JsonBlob = "{";
  EmbeddedWords* broken = Instantiate(*original);
  EXPECT_FALSE(broken->TypedItem());
  *EmbeddedWords::JsonDeserializeFailedHandle = {
      original, [words](const TypeInfo&, std::exception_ptr) { return Ptr<DrovikItem>(words.get()); }};
  EXPECT_EQ(broken->TypedItem(), words);
}

}  // namespace

}  // namespace lumaro
