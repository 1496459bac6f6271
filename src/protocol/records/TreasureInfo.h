#pragma once
#include "base/data/Described.h"

/// The treasure hunts of the campaign's chapters.
struct TreasureInfo {
    static constexpr const char* kToldAs = "TreasureInfo";

    /// Of a chapter's boxes. Any other value: more hunts are needed.
    enum BoxState : int { Taken = -1, Locked = 0, Ready = 1 };

    struct Chapter {
        int ForceId = 0;
        /// The hunts so far.
        int Count = 0;
        int Box1State = Locked;
        int Box2State = Locked;
        int Box3State = Locked;

        /// By the box's number, from 1.
        int& box(int number) { return number == 1 ? Box1State : number == 2 ? Box2State : Box3State; }
    };
    std::vector<Chapter> RecordList;
};
BOOST_DESCRIBE_STRUCT(TreasureInfo::Chapter, (), (ForceId, Count, Box1State, Box2State, Box3State))
BOOST_DESCRIBE_STRUCT(TreasureInfo, (), (RecordList))
