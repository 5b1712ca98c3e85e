#include "net/patches/BinaryPatchUtil.h"

#include "net/patches/CompressorStreamFactory.h"
#include "net/patches/SuffixArray.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net::BinaryPatchUtil {

using View = std::span<const std::uint8_t>;

static constexpr std::int64_t c_fileSignature = 3473478480300364610;  // "BSDIFF40"
static constexpr std::uint64_t kSign = 1ull << 63;
static constexpr std::int64_t kLargest = NetworkUtils::kLargestUnpacked;

std::int64_t ReadInt64(View buffer) {
  std::uint64_t bits = 0;
  for (int i = 7; i >= 0; --i) bits = bits << 8 | buffer[i];
  const auto size = static_cast<std::int64_t>(bits & ~kSign);
  return bits & kSign ? -size : size;
}

void WriteInt64(std::int64_t value, Bytes& buffer) {
  const std::uint64_t bits = value < 0 ? std::uint64_t(-value) | kSign : value;
  for (int i = 0; i < 8; ++i) buffer.push_back(static_cast<std::uint8_t>(bits >> 8 * i));
}

// ---- Applying

static View Take(View& from, std::int64_t count) {
  if (count > std::ssize(from)) throw InvalidOperationError("Corrupt patch. It ends too early");
  const View taken = from.first(count);
  from = from.subspan(count);
  return taken;
}

static std::int64_t TakeNumber(View& from) { return ReadInt64(Take(from, 8)); }

static Bytes Follow(View control, View diff, View extra, View oldData, std::int64_t newSize) {
  Bytes made;
  for (std::int64_t oldPosition = 0; std::ssize(made) < newSize;) {
    const std::int64_t add = TakeNumber(control);
    const std::int64_t copy = TakeNumber(control);
    const std::int64_t seek = TakeNumber(control);
    const bool isInOld = add == 0 || (oldPosition >= 0 && oldPosition <= std::ssize(oldData));
    if (add < 0 || add > newSize - std::ssize(made) || !isInOld || std::abs(seek) > kLargest)
      throw InvalidOperationError("Corrupt patch. control position invalid");
    for (std::uint8_t difference : Take(diff, add)) {
      made.push_back(difference + (oldPosition < std::ssize(oldData) ? oldData[oldPosition] : 0));
      ++oldPosition;
    }
    if (copy < 0 || copy > newSize - std::ssize(made)) throw InvalidOperationError("Corrupt patch. extra data invalid");
    const View literal = Take(extra, copy);
    made.insert(made.end(), literal.begin(), literal.end());
    oldPosition += seek;
  }
  return made;
}

Bytes Apply(View oldData, View patch) {
  if (TakeNumber(patch) != c_fileSignature) throw InvalidOperationError("Corrupt patch. Invalid file signature");
  const std::int64_t controlLength = TakeNumber(patch);
  const std::int64_t diffLength = TakeNumber(patch);
  const std::int64_t newSize = TakeNumber(patch);
  if (controlLength < 0 || diffLength < 0 || newSize < 0 || newSize > kLargest)
    throw InvalidOperationError(
        Concat("Corrupt patch. control length ", controlLength, " diff length ", diffLength, ", newSize ", newSize));
  const Bytes control = CompressorStreamFactory::Decompress(Take(patch, controlLength), kLargest);
  const Bytes diff = CompressorStreamFactory::Decompress(Take(patch, diffLength), newSize);
  const Bytes extra = CompressorStreamFactory::Decompress(patch, newSize);
  return Follow(control, diff, extra, oldData, newSize);
}

// ---- Creating

namespace {

// Compares the new file with the old one. It continues at the same offset while the two files mostly agree, and jumps
// if an exact match elsewhere is clearly longer. The differences in between are mostly zeros, which compress well.
class Differ {
 public:
  Differ(View oldData, View newData) : older(oldData), newer(newData), suffixes(oldData) {
    SuffixArray::Match match;
    for (int scan = 0; scan < NewSize();) {
      scan += match.length;
      if (FindJump(scan, match)) EndStretch(scan, match.position);
    }
  }
  Bytes control, diff, extra;

 private:
  int NewSize() const { return static_cast<int>(newer.size()); }
  bool Same(int inNew, int inOld) const {
    return inOld >= 0 && inOld < std::ssize(older) && newer[inNew] == older[inOld];
  }

  // Moves `scan` to the next match. Returns false if the match continues at the current offset.
  bool FindJump(int& scan, SuffixArray::Match& match) const {
    constexpr int kWorthAJump = 8;  // bytes
    int onCourse = 0;               // how many bytes of the match also agree at the current offset
    for (int counted = scan; scan < NewSize(); ++scan) {
      match = suffixes.LongestMatch(newer.subspan(scan));
      for (; counted < scan + match.length; ++counted) onCourse += Same(counted, counted + lastOffset);
      if (match.length == onCourse && match.length != 0) return false;
      if (match.length > onCourse + kWorthAJump) return true;
      onCourse -= Same(scan, scan + lastOffset);
    }
    return true;
  }

  // Returns the longest length, in this direction, in which more bytes agree than differ.
  int Agreeing(int inNew, int inOld, int step, int most) const {
    int length = 0;
    for (int i = 0, score = 0, best = 0; i < most; ++i) {
      score += Same(inNew + i * step, inOld + i * step) ? 1 : -1;
      if (score <= best) continue;
      best = score;
      length = i + 1;
    }
    return length;
  }

  void EndStretch(int scan, int position) {
    int forward = Agreeing(lastScan, lastPosition, 1, scan - lastScan);
    int backward = scan < NewSize() ? Agreeing(scan - 1, position - 1, -1, scan - lastScan) : 0;
    if (const int overlap = lastScan + forward - (scan - backward); overlap > 0) {
      const int kept = BestSplit(scan - backward, lastPosition + forward - overlap, position - backward, overlap);
      forward += kept - overlap;
      backward -= kept;
    }
    for (int i = 0; i < forward; ++i) diff.push_back(newer[lastScan + i] - older[lastPosition + i]);
    extra.insert(extra.end(), newer.begin() + lastScan + forward, newer.begin() + scan - backward);
    WriteInt64(forward, control);
    WriteInt64((scan - backward) - (lastScan + forward), control);
    WriteInt64((position - backward) - (lastPosition + forward), control);
    lastScan = scan - backward;
    lastPosition = position - backward;
    lastOffset = position - scan;
  }

  // Two stretches overlap. Returns how many of the shared bytes fit the first stretch better.
  int BestSplit(int inNew, int ofFirst, int ofSecond, int overlap) const {
    int split = 0;
    for (int i = 0, score = 0, best = 0; i < overlap; ++i) {
      score += Same(inNew + i, ofFirst + i) - Same(inNew + i, ofSecond + i);
      if (score <= best) continue;
      best = score;
      split = i + 1;
    }
    return split;
  }

  const View older, newer;
  const SuffixArray suffixes;
  // The start of the current stretch in the new and in the old file, and the offset between them.
  int lastScan = 0, lastPosition = 0, lastOffset = 0;
};

}  // namespace

Bytes Create(View oldData, View newData, std::string_view compression) {
  const Differ differ(oldData, newData);
  const Bytes control = CompressorStreamFactory::Compress(compression, differ.control);
  const Bytes diff = CompressorStreamFactory::Compress(compression, differ.diff);
  const Bytes extra = CompressorStreamFactory::Compress(compression, differ.extra);
  Bytes patch;
  for (std::int64_t number : {c_fileSignature, std::ssize(control), std::ssize(diff), std::ssize(newData)})
    WriteInt64(number, patch);
  for (const Bytes* block : {&control, &diff, &extra}) patch.insert(patch.end(), block->begin(), block->end());
  return patch;
}

}  // namespace lumaro::net::BinaryPatchUtil
