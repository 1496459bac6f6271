/*
 * Keeps amounts by currency type, read from a server record and written back under the same keys.
 * An absent entry means unknown: has() tells it from a known 0, while operator[] gives 0 for both.
 */
#pragma once
#include "base/data/Value.h"
#include "tables/common/Currency.h"

/// The player's currencies. The server leaves out those that it doesn't know.
class Wealth {
public:
    double operator[](ECommonAwardType currency) const {
        const auto found = amounts_.find(currency);
        return found == amounts_.end() ? 0 : found->second;
    }
    bool has(ECommonAwardType currency) const { return amounts_.contains(currency); }
    void set(ECommonAwardType currency, double amount) { amounts_[currency] = amount; }

    void readFrom(const Value& record) {
        // Without this, a currency that the new record leaves out would keep its old amount.
        amounts_.clear();
        for (const Currency& currency : currencies()) {
            const Value& amount = record[currency.wealth];
            if (!amount.isNothing()) amounts_[currency.type] = amount.number();
        }
    }
    Value written() const {
        Value record = Value::record();
        for (const Currency& currency : currencies()) {
            // Unknown currencies stay out, so that reading the record back doesn't make them a
            // known 0.
            if (!currency.wealth.empty() && has(currency.type))
                record.set(currency.wealth, (*this)[currency.type]);
        }
        return record;
    }
    bool operator==(const Wealth&) const = default;

private:
    std::map<ECommonAwardType, double> amounts_;
};
