/** A process with most of what modelling tools draw. */
export const PROCESS = `<definitions>
<participant id="p" name="Field service"/><participant id="q" name="Billing"/><lane id="l1" name="Crew"/><lane id="l2" name="Planner"/>
<startEvent id="s" name="Every morning"><timerEventDefinition/></startEvent>
<userTask id="t1" name="Plan the day"/>
<exclusiveGateway id="g" name="Does it fit?" default="f4"/>
<manualTask id="t2" name="Swap the meter"/>
<serviceTask id="t3" name="Check the numbers"/>
<subProcess id="sp" name="Repair"/>
<sendTask id="t4" name="Tell the household"/>
<callActivity id="t5" name="Close the case"/>
<intermediateThrowEvent id="m" name="Readings"><messageEventDefinition/></intermediateThrowEvent>
<endEvent id="e" name="Done"/>
<parallelGateway id="g2"/>
<dataStoreReference id="d" name="Register"/>
<dataObjectReference id="o" name="Photo"/>
<textAnnotation id="a"><text>Only by daylight</text></textAnnotation>
<choreographyTask id="u" name="Odd"/>
<sequenceFlow id="f1"/><sequenceFlow id="f2"/><sequenceFlow id="f3" name="yes"><conditionExpression/></sequenceFlow><sequenceFlow id="f4" name="no"/><sequenceFlow id="f5"/><sequenceFlow id="f6"/><sequenceFlow id="f7"/><sequenceFlow id="f8"/><sequenceFlow id="f9"/><messageFlow id="mf" name="readings"/><association id="as"/><dataOutputAssociation id="da"/>
<di:BPMNDiagram>
<di:BPMNShape bpmnElement="p" isHorizontal="true"><dc:Bounds x="0" y="0" width="900" height="320"/></di:BPMNShape>
<di:BPMNShape bpmnElement="l1" isHorizontal="true"><dc:Bounds x="30" y="0" width="870" height="160"/></di:BPMNShape>
<di:BPMNShape bpmnElement="l2" isHorizontal="true"><dc:Bounds x="30" y="160" width="870" height="160"/></di:BPMNShape>
<di:BPMNShape bpmnElement="q" isHorizontal="true"><dc:Bounds x="0" y="360" width="900" height="60"/></di:BPMNShape>
<di:BPMNShape bpmnElement="s"><dc:Bounds x="70" y="222" width="36" height="36"/></di:BPMNShape>
<di:BPMNShape bpmnElement="t1"><dc:Bounds x="140" y="200" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="g"><dc:Bounds x="285" y="55" width="50" height="50"/></di:BPMNShape>
<di:BPMNShape bpmnElement="t2"><dc:Bounds x="380" y="40" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="t3"><dc:Bounds x="520" y="40" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="sp"><dc:Bounds x="380" y="200" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="t4"><dc:Bounds x="520" y="200" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="t5"><dc:Bounds x="660" y="200" width="100" height="80"/></di:BPMNShape>
<di:BPMNShape bpmnElement="m"><dc:Bounds x="680" y="62" width="36" height="36"/></di:BPMNShape>
<di:BPMNShape bpmnElement="e"><dc:Bounds x="810" y="62" width="36" height="36"/></di:BPMNShape>
<di:BPMNShape bpmnElement="g2"><dc:Bounds x="790" y="215" width="50" height="50"/></di:BPMNShape>
<di:BPMNShape bpmnElement="d"><dc:Bounds x="545" y="-70" width="50" height="50"/></di:BPMNShape>
<di:BPMNShape bpmnElement="o"><dc:Bounds x="412" y="-70" width="36" height="50"/></di:BPMNShape>
<di:BPMNShape bpmnElement="a"><dc:Bounds x="640" y="-60" width="120" height="40"/></di:BPMNShape>
<di:BPMNShape bpmnElement="u"><dc:Bounds x="780" y="-70" width="80" height="50"/></di:BPMNShape>
<di:BPMNEdge bpmnElement="f1"><o:waypoint x="106" y="240"/><o:waypoint x="140" y="240"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f2"><o:waypoint x="190" y="200"/><o:waypoint x="190" y="80"/><o:waypoint x="285" y="80"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f3"><o:waypoint x="335" y="80"/><o:waypoint x="380" y="80"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f4"><o:waypoint x="310" y="105"/><o:waypoint x="310" y="240"/><o:waypoint x="380" y="240"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f5"><o:waypoint x="480" y="80"/><o:waypoint x="520" y="80"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f6"><o:waypoint x="620" y="80"/><o:waypoint x="680" y="80"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f7"><o:waypoint x="716" y="80"/><o:waypoint x="810" y="80"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f8"><o:waypoint x="480" y="240"/><o:waypoint x="520" y="240"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="f9"><o:waypoint x="620" y="240"/><o:waypoint x="660" y="240"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="mf"><o:waypoint x="698" y="98"/><o:waypoint x="698" y="360"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="as"><o:waypoint x="640" y="-40"/><o:waypoint x="600" y="40"/></di:BPMNEdge>
<di:BPMNEdge bpmnElement="da"><o:waypoint x="430" y="40"/><o:waypoint x="430" y="-20"/></di:BPMNEdge>
</di:BPMNDiagram>
</definitions>`
