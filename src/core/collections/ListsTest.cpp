#include <gtest/gtest.h>

#include "core/collections/ListChanges.h"

namespace core {

static std::string Text(const std::vector<char>& list) { return {list.begin(), list.end()}; }
static std::vector<char> List(std::string_view text) { return {text.begin(), text.end()}; }

TEST(ListQueries, IndexesMayLieOutside) {
  auto list = List("abcde");
  const struct {
    int index;
    char safe, clamped, wrapped;
  } cases[] = {
      {2, 'c', 'c', 'c'}, {-1, 0, 'a', 'e'}, {-5, 0, 'a', 'a'}, {-6, 0, 'a', 'e'}, {5, 0, 'e', 'a'}, {7, 0, 'e', 'c'}};
  for (auto& c : cases) {
    EXPECT_EQ(GetSafe(list, c.index), c.safe) << c.index;
    EXPECT_EQ(GetSafeClamped(list, c.index), c.clamped) << c.index;
    EXPECT_EQ(GetSafeWrapped(list, c.index), c.wrapped) << c.index;
  }
  EXPECT_EQ(GetSafeClamped(List(""), 3) + GetSafeWrapped(List(""), -3), 0);
}

TEST(ListQueries, OfEqualsTheLastIsBest) {
  struct Song {
    int level = 0;
    char name = '-';
  };
  std::vector<Song> songs{{2, 'a'}, {1, 'b'}, {2, 'c'}, {1, 'd'}};
  EXPECT_EQ(MaxBy(songs, [](const Song& song) { return song.level; }).name, 'c');
  EXPECT_EQ(MinBy(songs, [](const Song& song) { return song.level; }).name, 'd');
  EXPECT_EQ(MinBy(std::vector<Song>(), [](const Song& song) { return song.level; }).name, '-');
  EXPECT_EQ(LastIndexOf(List("abca"), 'a') + IndexOf(List("abca"), 'x'), 2);
}

TEST(ListChanges, FastRemovalFillsTheGapFromTheEnd) {
  const struct {
    const char* before;
    int limit;
    const char* after;
  } cases[] = {{"abaa", 2, "ab"}, {"abaa", 0, "abaa"}, {"abaa", -1, "b"}, {"", 1, ""}};
  for (auto& c : cases) {
    auto list = List(c.before);
    RemoveFast(list, 'a', c.limit);
    EXPECT_EQ(Text(list), c.after) << c.before << c.limit;
  }
  auto list = List("abac");
  RemoveFast(list, 'a');
  EXPECT_EQ(Text(list), "cba");
  WhereMutate(list, [](char each) { return each != 'c'; });
  EXPECT_EQ(Text(list), "ab");
  EXPECT_THROW(RemoveAtFast(list, 2), std::out_of_range);
  auto twice = List("aabbcc");
  DistinctMutate(twice);
  EXPECT_EQ(Text(twice), "abc");
}

TEST(ListChanges, SortedListsStaySorted) {
  const struct {
    std::vector<int> list;
    int value, place;
  } cases[] = {{{1, 2, 2, 2, 3}, 2, 2}, {{2, 2}, 2, 1}, {{1, 2, 3, 4, 5, 6, 7}, 7, 6},
               {{1, 2}, 0, 0},          {{1, 2}, 9, 2}, {{}, 5, 0}};
  for (auto& c : cases) {
    auto list = c.list, expected = c.list;
    InsertIntoSortedList(list, c.value, [](int a, int b) { return a <=> b; });
    expected.insert(expected.begin() + c.place, c.value);
    EXPECT_EQ(list, expected);
  }
}

TEST(ListChanges, AShuffleRepeatsWithItsGenerator) {
  struct Always {
    int Range(int min, int) { return min; }
  } first;
  auto list = List("abcd");
  Shuffle(list, first);
  EXPECT_EQ(Text(list), "bcda");
}

TEST(ListQueries, OfEquallyGoodElementsTheFirstIsSelected) {
  const std::vector<int> scores{3, 8, 5, 8, 9};
  auto higher = [](bool bestSet, int& best, int score) {
    if (bestSet && score <= best) return score == best ? BestSelectResults::Same : BestSelectResults::Worse;
    best = score;
    return BestSelectResults::Better;
  };
  EXPECT_EQ(SelectBestIndex(scores, higher, 0), 4);
  EXPECT_EQ(SelectBestIndex(scores, higher, 0, [](int score) { return score < 9; }), 1);
  EXPECT_EQ(SelectBestTuple(scores, higher, 0, [](int) { return false; }), 0);

  const std::vector<const int*> places{nullptr, &scores[1], &scores[3]};
  auto same = [](const int*, const int*) { return BestSelectResults::Same; };
  EXPECT_EQ(SelectBest(places, same), &scores[1]);
}

TEST(ListQueries, ANewBestStartsTheCollectionAgain) {
  auto longest = [length = std::size_t(0)](const std::string& word) mutable {
    if (word.size() < length) return AllBestResult::Skip;
    return std::exchange(length, word.size()) == word.size() ? AllBestResult::Add : AllBestResult::NewBest;
  };
  EXPECT_EQ(AllBest<std::string>({"a", "bb", "c", "dd"}, longest), (std::vector<std::string>{"bb", "dd"}));
}

TEST(ListQueries, ABackwardSearchKeepsToItsRange) {
  const std::vector<int> list{7, 1, 7, 7};
  EXPECT_EQ(LastIndexOf(list, 7, 0, 2), 2);
  EXPECT_EQ(LastIndexOf(list, 7, 1, 1), -1);
  EXPECT_THROW(LastIndexOf(list, 7, 0, 4), OutOfRangeError);
}

}  // namespace core
