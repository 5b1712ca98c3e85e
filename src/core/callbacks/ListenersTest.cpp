#include "core/callbacks/Listeners.h"

#include <gtest/gtest.h>

#include "core/injection/DiContainer.h"

namespace core {

namespace {

struct IGuest {
  virtual ~IGuest() = default;
  virtual void Hear(std::string& story) = 0;
};

struct Guest : Object, IGuest {
  explicit Guest(char name = '?') : name(name) {}
  void Hear(std::string& story) override {
    story += name;
    if (const auto once = std::exchange(then, {})) once();
  }
  char name;
  std::function<void()> then;
};

}  // namespace

TEST(Listeners, TellsThoseWhoStillListen) {
  Listeners<IGuest> guests;
  auto a = New<Guest>('a'), b = New<Guest>('b'), c = New<Guest>('c'), late = New<Guest>('l');
  auto container = std::make_unique<DiContainer>();
  container->Inject(*c);
  for (Guest* guest : {a.get(), b.get(), a.get(), c.get(), b.get()}) guests.Add(guest);
  auto tell = [&] {
    std::string story;
    guests.Tell([&](IGuest& guest) { guest.Hear(story); });
    return story;
  };
  EXPECT_EQ(tell(), "abacb") << "twice, if added twice";

  a->then = [&] {
    guests.Remove(b.get());
    guests.Add(late.get());
  };
  EXPECT_EQ(tell(), "abac") << "removes the latest, and tells new ones from the next time on";
  EXPECT_EQ(tell(), "abacl");

  container = nullptr;
  EXPECT_EQ(tell(), "abal") << "its context has ended";
  late = nullptr;
  FreeReleased();
  EXPECT_EQ(tell(), "aba") << "a list keeps nobody alive";
  guests.Clear();
  EXPECT_TRUE(guests.Empty());
}

}  // namespace core
