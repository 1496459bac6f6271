#pragma once
#include <string>
#include <string_view>
#include <vector>

// Small helpers that every feature uses. Others of the family stand beside their subject: TimeText.h,
// TextCheck.h, BattleSign.h, xkSerialize.h.
namespace qyUtil {

constexpr bool isEqualFloat(double a, double b) { return a > b - 0.001 && a < b + 0.001; }

/// The upper bound wins where the bounds cross.
template <class T>
constexpr T clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return value > max ? max : std::max(value, min);
}

/// The whole number at or above a value, and the one at or below it, as players see them: what misses a whole
/// number by a hair, as 30 * 1.1 does, is that number.
double wholeUp(double value);
double wholeDown(double value);

constexpr double distSq(double x1, double y1, double x2, double y2) {
    return (x1 - x2) * (x1 - x2) + (y1 - y2) * (y1 - y2);
}

/// A whole number from min to max. Not for battles: theirs come from the battle's seed.
int random(int min, int max);
/// What `random` and `getRandomIndex` answer from now on follows from the seed.
void seedRandom(unsigned seed);
/// `count` different numbers from 1 to n in random order.
std::vector<int> getRandomIndex(int n, int count);
inline std::vector<int> getRandomIndex(int n) { return getRandomIndex(n, n); }

/// Appends an object unless one that it `isSame` as is there.
template <class Pointer>
void insertListUnique(std::vector<Pointer>& list, const std::type_identity_t<Pointer>& object) {
    const auto same = [&](const Pointer& other) { return other->isSame(object); };
    if (std::none_of(list.begin(), list.end(), same)) list.push_back(object);
}

/// Marks a text for the rich label, colour "0x61E23E"; "" when either is missing.
std::string getRichColorString(std::string_view text, std::string_view colour);

/// The address under which a link opens: the operator's own pages, but for the chat community's invitations,
/// are told who comes from where.
std::string linkAddress(std::string_view link, std::string_view accountGuid);

}  // namespace qyUtil
