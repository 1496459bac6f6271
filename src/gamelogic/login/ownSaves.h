#pragma once
#include <functional>
#include <optional>

/// What can be done about damaged saves where the client brings its servers along; both are empty elsewhere.
struct OwnSaves {
    /// When the copy was made to which the player can go back, in seconds since 1970; nothing while the saves
    /// are sound.
    std::function<std::optional<double>()> soundCopy;
    /// False when it can't be put in their place.
    std::function<bool()> goBackToCopy;
};
inline OwnSaves g_OwnSaves;

/// Asks players with damaged saves whether to go back, and goes on to sign in whatever they answer.
void offerSoundCopy(const std::function<void()>& signIn);
