#pragma once
#include "localserver/Note.h"

/// A week, a month or a season of one feature, which another has replaced.
struct EarlierTerm {
    std::string Of;
    std::int64_t Number = 0;
    Value Record;
};
BOOST_DESCRIBE_STRUCT(EarlierTerm, (), (Of, Number, Record))
extern const Note<std::vector<EarlierTerm>> kEarlierTerms;

/// Puts the present term away and answers the one with that number, if the player has been in it.
std::optional<Value> changeTerm(Role& role, std::string_view of, std::int64_t present, const Value& record,
                                std::int64_t next);

/// What begins anew with a week, a month or a season. The clock may have been wrong as one began: set back,
/// the term before goes on as it was left, and so does the later one in its time.
///
///     const Terms kRoads{"KingRoad", &KingRoad::Month};
///     if (kRoads.isOver(road, month)) payWhatIsLeft(role);
///     kRoads.begin(role, road, {.Month = month});
template <class Record, std::integral Number>
class Terms {
public:
    Terms(std::string_view name, Number Record::* number) : name_(name), number_(number) {}

    /// Not so when the clock has been set back: the term will come again.
    bool isOver(const Record& present, std::int64_t now) const { return present.*number_ < now; }
    /// Does nothing in the term that is present already.
    void begin(Role& role, Record& present, Record next) const {
        if (present.*number_ == next.*number_) return;
        const auto known = changeTerm(role, name_, present.*number_, toValue(present), next.*number_);
        present = known ? readAs<Record>(*known) : std::move(next);
    }

private:
    std::string_view name_;
    Number Record::* number_;
};
