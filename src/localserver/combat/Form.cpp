/*
 * Keeps a running score for each way to play and turns it into a strength by the "form" curve. A
 * way without an entry counts as 0, the middle of the range.
 */
#include "localserver/combat/Form.h"

#include "localserver/Note.h"
#include "localserver/combat/Opponents.h"
#include "localserver/entryOf.h"

namespace {

struct Form {
    std::string Way;
    /// Victories, less three for each defeat.
    int Steps = 0;
};
BOOST_DESCRIBE_STRUCT(Form, (), (Way, Steps))
const Note<std::vector<Form>> kForms{"Forms"};

constexpr int kVictory = 1, kDefeat = -3, kMost = 24;

}  // namespace

double formIn(const Role& role, std::string_view wayToPlay) {
    const std::vector<Form>& forms = kForms.of(role);
    const auto found = std::ranges::find(forms, wayToPlay, &Form::Way);
    return opponentsOf("form", found == forms.end() ? 0 : found->Steps);
}

void noteForm(Role& role, std::string_view wayToPlay, bool isWon) {
    int& steps = entryOf(kForms.of(role), &Form::Way, std::string(wayToPlay)).Steps;
    // The bounds let a long streak be undone soon: from 24 one defeat leads to 21, however many
    // victories came before.
    steps = std::clamp(steps + (isWon ? kVictory : kDefeat), -kMost, kMost);
}
