#pragma once
#include "battle/BattleClock.h"
#include "battle/BattleView.h"

/// Writes a battle down in words, one line an event, and sums the lines up in a number: two battles with the
/// same number went the same way.
class BattleLog final : public BattleView {
public:
    using Write = std::function<void(std::string_view line)>;

    /// Without anybody to write for, it only sums up.
    explicit BattleLog(Write write = {}) : write_(std::move(write)) {}

    std::uint64_t getHash() const { return hash_; }
    /// Lines then begin with the time.
    void setClock(const BattleClock& clock) { clock_ = &clock; }

    void waveEntered(ForceType side, int wave) override;
    void roundBegan(int round) override;
    void turnBegan(const qyHero& hero) override;
    void skillBegan(const qyBaseSkill& skill) override;
    void struck(const Hit& hit) override;
    void hpChanged(const qyHero& hero, double change, const HpShow& show) override;
    void mpChanged(const qyHero& hero, double change) override;
    void buffAdded(const qyBaseBuff& buff) override;
    void buffRemoved(const qyBaseBuff& buff) override;
    void died(const qyHero& hero) override;
    void revived(const qyHero& hero) override;
    void finished() override;

private:
    template <class... Args>
    void log(fmt::format_string<Args...> format, Args&&... args);
    void add(std::string_view line);
    void logBuff(const qyBaseBuff& buff, const std::string& what);

    Write write_;
    const BattleClock* clock_ = nullptr;
    /// Follows the next line for its readers. It is in their language, and so no part of the sum.
    std::string_view remark_;
    std::uint64_t hash_ = 0xcbf29ce484222325;
};
