#include <gtest/gtest.h>

#include "core/othergames/CircularArray.h"
#include "core/othergames/FixedList.h"
#include "core/othergames/FlagSet.h"
#include "core/othergames/InstancePools.h"
#include "core/othergames/StaticPool.h"
#include "core/othergames/Tuple.h"

namespace core {

template <class List>
static std::string Text(const List& list) {
  std::string text;
  for (int each : list) text += Concat(each, " ");
  return text;
}

TEST(Deque, ChecksItsPlaces) {
  Deque<int> queue({2, 3, 4});
  queue.PushFront(1);
  queue.PushBack(5);
  queue.Insert(5, 6);
  queue.InsertRange(1, {7, 7});
  queue.RemoveRange(2, 2);
  EXPECT_EQ(Text(queue), "1 7 3 4 5 6 ");
  EXPECT_EQ(queue.PopFront() + queue.PopBack(), 7);
  EXPECT_FALSE(queue.Remove(9));
  const struct {
    std::function<void()> call;
    const char* message;
  } cases[] = {
      {[&] { queue[4]; }, "Invalid existing index 4 for source length 4"},
      {[&] { queue.Insert(5, 1); }, "Invalid new index 5 for source length 4"},
      {[&] { queue.RemoveRange(2, 5); }, "Invalid offset (2) or count + (5) for source length 4"},
      {[] { Deque<int>().PopBack(); }, "The deque is empty."}};
  for (auto& c : cases) {
    try {
      c.call();
      ADD_FAILURE() << c.message;
    } catch (const Error& error) {
      EXPECT_STREQ(error.what(), c.message);
    }
  }
}

TEST(Deque, GrowsDuringALoop) {
  Deque<std::string> queue({"a", "b", "c"});
  CircularArray<std::string> last(3);
  std::string visited;
  for (const std::string& each : queue) {
    for (int i = 0; i < 100; ++i) queue.PushBack("new");
    last.Add(each);
  }
  for (const std::string& each : last) {
    for (int i = 1; i <= 2; ++i) last.Add(Concat(each, i));
    visited += each + " ";
  }
  EXPECT_EQ(visited, "a a2 a21 ") << "b and c were replaced before their turn";
}

TEST(CircularArray, KeepsTheNewestUnderTheirNumbers) {
  CircularArray<int> last(3);
  for (int i = 0; i < 5; ++i) last.Add(10 * i);
  EXPECT_EQ(Text(last), "20 30 40 ");
  EXPECT_EQ(last[4], 40);
  EXPECT_THROW(last[1], OutOfRangeError);
  last.Insert(3, 25);
  EXPECT_EQ(Text(last), "25 30 40 ");
  EXPECT_EQ(last.IndexOf(30), 4);
  last.Insert(last.Count(), 99);  // an invalid index
  EXPECT_TRUE(last.Remove(30));
  EXPECT_EQ(Text(last), "25 40 ");
}

TEST(FixedList, HasRoomForSoMany) {
  FixedList<int> list(3), even(1);
  for (int i : {2, 4}) list.Add(i);
  const int* first = &list[0];
  list.Insert(1, 3);
  EXPECT_THROW(list.Add(5), OutOfRangeError);
  EXPECT_EQ(Text(list), "2 3 4 ");
  EXPECT_EQ(&list[0], first);
  EXPECT_THROW(list.Where(even, [](int i) { return i % 2 == 0; }), OutOfRangeError);
  EXPECT_EQ(Text(even), "2 ");
  list.Remove(2);
  EXPECT_EQ(list.IndexOf(4), 1);
  EXPECT_EQ(list[2], 0) << "a vacated place";
  list[2] = 9;
  EXPECT_FALSE(list.Contains(9));
  EXPECT_THROW(list[3], OutOfRangeError);
}

TEST(Tuple, IsReadByNameAndByPosition) {
  const auto eight = Tuple<int, int, int, int, int, int, int, int>::Create(1, 2, 3, 4, 5, 6, 7, std::string("8"));
  const ITuple& any = eight;
  ASSERT_EQ(any.Length(), 8);
  for (int i = 0; i < 7; ++i) EXPECT_EQ(std::any_cast<int>(any.Item(i)), i + 1);
  EXPECT_EQ(std::any_cast<std::string>(any.Item(7)), eight.Item8);

  Tuple<int, float> pair = Tuple<int, float>::Create(1, 2);
  const std::any before = pair.Item(1);
  pair.Item2 = 3;
  EXPECT_EQ(std::any_cast<float>(before), 2);
  for (int position : {-1, 2}) EXPECT_THROW(pair.Item(position), OutOfRangeError);
}

TEST(FlagSet, IsOneNumber) {
  enum class Tool { Pen = 1, Brush = 3 };
  FlagSet<Tool> tools;
  tools.Set(Tool::Brush);
  EXPECT_EQ(tools.Get(), 8u);
  EXPECT_TRUE(tools.Any({Tool::Pen, Tool::Brush}));
  EXPECT_FALSE(tools.IsSet({Tool::Pen, Tool::Brush}));
  EXPECT_TRUE(tools.IsSet(std::vector<Tool>()));
  EXPECT_TRUE(FlagSet<Tool>::IsValidFlagType());
  EXPECT_FALSE(FlagSet<int>::IsValidFlagType());
  EXPECT_TRUE(tools.IsSet(Tool(35))) << "32 further on it is the same bit";
  tools.Unset(Tool::Brush);
  tools.Flip();
  EXPECT_EQ(tools.Get(), 0xFFFFFFFFu);
}

namespace {
class Popup final : public Object, public IInstancePoolable {
 public:
  void OnPoolAwake() override { ++awakenings; }
  void OnPoolSleep() override { asleep = true; }
  int awakenings = 0;
  bool asleep = false;
};
}  // namespace

TEST(InstancePools, HandOutTheLastOneReturned) {
  InstancePools pools;
  pools.MaxInstances = 1;
  Ref<Popup> a = pools.GetOrCreate<Popup>(), b = pools.GetOrCreate<Popup>();
  pools.Return(a);
  pools.Return(b);  // the pool is full, but b is still told of its return
  EXPECT_TRUE(b->asleep);
  EXPECT_EQ(pools.GetOrCreate<Popup>(), a);
  EXPECT_EQ(a->awakenings, 2);
  EXPECT_NE(pools.GetOrCreate<Popup>(), b);
}

TEST(StaticPool, KeepsTheMemoryOfAList) {
  std::vector<int> list{1, 2, 3};
  const int* memory = list.data();
  StaticPool<std::vector<int>>::Return(std::move(list));
  EXPECT_EQ(StaticPool<std::vector<int>>::Get().data(), memory);

  std::vector<int> array{1, 2, 3};
  memory = array.data();
  StaticArrayPool<int>::Return(std::move(array));
  EXPECT_EQ(StaticArrayPool<int>::Get(2), (std::vector{0, 0}));
  const std::vector<int> again = StaticArrayPool<int>::Get(3);
  EXPECT_EQ(again.data(), memory);
  EXPECT_EQ(again, (std::vector{0, 0, 0}));
}

}  // namespace core
