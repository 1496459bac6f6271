"""What battles show and play: effects, sounds, comments."""
import kits
from tables import Texts, read, write

FOLDER = "animation/effect"
# Where missiles leave their unit.
MUZZLE = (48, 66)

# By kind of battle and of trial. They come by chance, so each must hold at any moment and against anybody.
COMMENTS = {
    (1, 1): ["速战速决！", "回合不够用啊", "抓紧回合", "集火集火！", "先打残血的", "换个输出试试"],
    (1, 2): ["稳住别浪", "治疗很关键", "撑住啊兄弟们", "护盾真好用", "守住就行", "活下来就是胜利", "坦克站前排", "对面伤害好高", "加油加油",
             "多带个治疗", "下次带华佗", "不动如山"],
    (1, 3): ["自己打自己", "镜像也会放大招", "知己知彼", "原来我这么强", "布阵决定胜负", "比比谁先放大招"],
    (1, 4): ["狭路相逢勇者胜", "先下手为强", "正面交锋！", "稳住阵脚", "气势不能输", "兵贵神速"],
    (1, 5): ["输出拉满！", "伤害越高粮草越多", "别放跑运输车", "大招留给运输车", "满载而归", "粮草先行"],
    (2, 1): ["主公威武！", "这关得动动脑", "打卡路过~", "求个好友", "大招好帅", "又来刷装备了", "前排顶住！", "再来一次", "运气不错", "阵容求指点", "稳扎稳打",
             "将士们加油", "一鼓作气！", "这阵法有讲究", "手动更稳", "先打后排", "怒气留给关键时刻", "多练练武将", "后排站得真稳", "这一波打得漂亮", "升级再来", "今天也要推图",
             "兵贵神速", "配合真默契", "路过点个赞", "国士无双"],
}


def effects():
    known = set()
    for effect in read("effects"):
        known.add(int(effect["id"]))
        yield row(effect["id"], effect["name"], effect["sound"], effect["skeleton"], effect["duration"], effect["dummy"], effect["y"],
                  effect["behind"], effect["parent"])
    units = {int(unit["id"]): unit for unit in kits.units() if not unit["skills"]}
    wanted = {id * 10000 + slot * 10 + kind for id, unit in units.items() for slot in range(int(unit["slots"])) for kind in range(3)}
    wanted |= {id for unit in units.values() for slot in unit["kit"] for id in kits.effects_of(unit, slot) if id}
    for id in sorted(wanted | kits.named_effects()):
        if id in known:
            continue
        unit = units.get(id // 10000)
        slot, kind = id // 10 % 1000, id % 10
        stem = unit["stem"].lower() if unit else f"effect{id}"
        yield row(id, f"{unit['name'] if unit else id}-技能{slot}-{kind}", "", f"{stem}_skill{slot}_{kind}", 2,
                  "root" if kind == 0 else "fxdummy_behit", MUZZLE[1] if kind == 1 else 0, 0, int(kind == 0), MUZZLE[0] if kind == 1 else 0)


def row(id, name, sound, skeleton, duration, dummy, y, behind, parent, x=0):
    return [id, name, sound, f"{FOLDER}/{skeleton}/{skeleton}", duration, dummy, x, y, 1, behind, parent, "animation", 1, 1]


def sounds():
    for unit in kits.units():
        stem = unit["stem"].lower()
        yield unit["id"], "die", f"audio/sound/{'female' if unit['sex'] == 'f' else 'male'}_die.mp3", 0, ""
        yield unit["id"], "phyattack", "", 0, f"audio/sound/{unit['growth']}_hit.mp3"
        for slot in range(1, int(unit["slots"])):
            yield unit["id"], f"skill{slot}", f"audio/sound/{stem}_skill{slot}.mp3" if int(unit["id"]) > 1000 else "", 0, \
                f"audio/sound/{unit['growth']}_hit.mp3"


def comments(texts):
    for (type, sub_type), lines in COMMENTS.items():
        for order, line in enumerate(lines, 1):
            yield type, sub_type, order, texts.key(f"bulletscreen.{type}.{sub_type}.{order}", line)


def make():
    write("combat/effect", {"templateId": "特效编号", "name": "名称", "sound": "音效", "skeleton": "骨骼动画", "durationTime": "时长", "dummy": "挂点",
                     "attackEffectPosX": "横向偏移", "attackEffectPosY": "纵向偏移", "rotateY": "随方向翻转", "heroBehide": "在武将身后",
                     "parentNode": "0战场 1武将", "sequenceName": "动作", "scale": "缩放", "timeScale": "播放速度"}, effects())
    write("combat/avatarsound", {"avatarId": "形象编号", "sequenceId": "动作", "sound": "音效", "soundFrame": "起始帧", "attackSound": "命中音效"}, sounds())
    texts = Texts("bulletscreen")
    write("combat/bulletscreen", {"typeId": "类型 1试炼 2推图", "subType": "子类型", "orderid": "序号", "sMsg": "内容"}, comments(texts))
    texts.save()
